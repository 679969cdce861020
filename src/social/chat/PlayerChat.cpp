/*
 * Checks the lines that a player sends and passes them on to everybody, to those nearby, to the
 * party, to the guild or to one receiver. Each command goes through MayPassOn, and the channels
 * share one allowance. The sender's name comes from the server's own player, not from the client's
 * call.
 */
#include "social/chat/PlayerChat.h"
#include "engine/net/NetworkServer.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"

namespace {
// A line of chat for several players, encoded only once.
struct Line {
    // The order must match the parameters of the calls that are sent with these bytes, the sender
    // first and then the message.
    Line(int call, const std::string& sender, const std::string& message) : call(call) {
        Writer to(bytes);
        Encode(to, sender);
        Encode(to, message);
    }
    void To(Player* player) const {
        // Members who are not in the game come as null and are skipped.
        if (player) SendCall(*player->Get<PlayerChat>(), Way::ToOwner, call, nullptr, bytes);
    }
    int call;
    std::vector<uint8_t> bytes;
};
}

void PlayerChat::Awake() { _player = Get<Player>(); }

// A character can say ten lines at once, then one in each `seconds`: so nobody drowns out the others.
bool PlayerChat::MayPassOn(const std::string& message, double seconds) {
    // The byte count is a cheap first test: one UTF-16 unit takes at most 3 bytes in UTF-8, so it
    // refuses nothing that would fit. Unfit lines fail silently and use up no allowance.
    if (message.size() > 3 * MaxLength || Utf16Length(message) > MaxLength || Trimmed(message).empty()) return false;
    const double now = GetWorld().Now(), rested = std::max(now, _restedFromTalking) + seconds;
    // Global lines cost 3 seconds: three at once reach 9 and pass, while a fourth would reach 12
    // and is refused. A refused line leaves the stored time as it was, so trying again costs
    // nothing.
    if (rested > now + 10) {
        TargetMsgInfo("Not so fast: nobody heard this.");
        return false;
    }
    _restedFromTalking = rested;
    return true;
}

void PlayerChat::CmdMsgGlobal(FromOwner, const std::string& message) {
    if (MayPassOn(message, 3)) SendGlobalMessage(_player->Nickname(), message);
}
void PlayerChat::CmdMsgLocal(FromOwner, const std::string& message) {
    if (MayPassOn(message, 1)) ObserverRpcLocalMessage(_player->Nickname(), message);
}
void PlayerChat::CmdMsgParty(FromOwner, const std::string& message) {
    // Membership is tested first, so a line without a party uses no allowance.
    if (!PlayerParty::Of(*_player).InParty() || !MayPassOn(message, 1)) return;
    const Line line(CallNumber::TargetMsgParty, _player->Nickname(), message);
    for (const GamePartyMember& member : PlayerParty::Of(*_player).Members()) line.To(member.player.Get());
}
void PlayerChat::CmdMsgGuild(FromOwner, const std::string& message) {
    if (!_player->Guild().IsInGuild() || !MayPassOn(message, 1)) return;
    const Line line(CallNumber::TargetMsgGuild, _player->Nickname(), message);
    for (const GameGuildMember& member : _player->Guild()._members)
        line.To(GetWorld().Of<ServerOnlinePlayers>().Find(member.name));
}

void PlayerChat::CmdMsgWhisper(FromOwner, const std::string& playerName, const std::string& message) {
    if (!MayPassOn(message, 1)) return;
    Player* receiver = GetWorld().Of<ServerOnlinePlayers>().Find(playerName);
    // The allowance is already spent here, even if the receiver cannot be found.
    if (!receiver || !receiver->OwnerConnection()) return TargetMsgWhispererNotOnline(playerName);
    receiver->Get<PlayerChat>()->TargetMsgWhisperFrom(_player->Nickname(), message);
    TargetMsgWhisperTo(playerName, message);
}

// This is a message to all clients, not a call on each player: it is encoded once, and nobody needs to be near.
void PlayerChat::SendGlobalMessage(const std::string& sender, const std::string& message) {
    // A static method has no object whose world it could ask, so it takes the current one.
    NetworkServer::Of(World::Current()).SendToAll(GlobalMessage{sender, message});
}
