/*
 * Turns what the player types into a server command and shows the lines that come back. OnSubmit
 * picks the channel from a leading command or from the type passed in, checks the text and calls
 * one of the Cmd methods; whispers go their own way through Whisper. Incoming lines reach the
 * ObserverRpc and TargetMsg methods, which hand them to the chat window. Global lines come through
 * a message handler instead, registered for the whole world. OnSubmit returns the text that the
 * input field holds next, so an empty string clears it.
 */
#include "engine/net/NetworkClient.h"
#include "foundation/Texts.h"
#include "player/Player.h"
#include "social/chat/PlayerChat.h"
#include "social/guild/PlayerGuild.h"
#include "social/party/PlayerParty.h"
#include "view/AudioController.h"
#include "view/Figure.h"
#include "view/GameMessageUIController.h"
#include "view/UIController.h"

namespace {
constexpr std::string_view WhisperCommand = "/w", GlobalCommand = "/@", PartyCommand = "/p", GuildCommand = "/g";

// Receives the global chat. It belongs to the world instead of a character, because the handler must be registered only
// once, however many characters the player logs in with.
struct GlobalHearing {
    explicit GlobalHearing(World& world) {
        NetworkClient::Of(world).RegisterHandler<GlobalMessage>([&world](const GlobalMessage& line) {
            // Lines that arrive while the world has no local player are dropped.
            if (world.Of<ClientLocalPlayer>().player)
                ChatUIController::AddMessage({ChatType::Global, line.sender, "", line.message});
        });
    }
};

// Takes off the command and one blank after it: "/p hello" becomes "hello". If no blank follows
// the command, the text comes back whole. With an empty command, at most one leading blank goes.
std::string_view WithoutCommand(std::string_view command, std::string_view text) {
    return text.starts_with(command) && text.substr(command.size()).starts_with(' ')
               ? text.substr(command.size() + 1)
               : text;
}

// The server drops lines that are too long. So the player is told here, and his text stays in the input field.
bool IsTooLong(const std::string& message) {
    // Counted in UTF-16 units, not in the bytes of the string: "é" is one unit, but two bytes in
    // UTF-8. A line of exactly MaxLength passes.
    const bool tooLong = Utf16Length(message) > PlayerChat::MaxLength;
    if (tooLong) PlayerChat::AddSystemMsgInfo(fmt::format("A line has at most {} characters", PlayerChat::MaxLength));
    return tooLong;
}
}

void PlayerChat::OnStartClient() {
    // The result is not needed: asking for GlobalHearing is what gets its handler registered.
    if (IsOwner()) GetWorld().Of<GlobalHearing>();
}

std::string PlayerChat::OnSubmit(const std::string& text, ChatType chatType) {
    if (!ClientOnly("OnSubmit") || Trimmed(text).empty()) return "";
    if (text.starts_with(WhisperCommand)) return Whisper(text);
    std::string_view command;
    if (text.starts_with('/')) {
        if (text.starts_with(PartyCommand)) {
            command = PartyCommand;
            chatType = ChatType::Party;
        } else if (text.starts_with(GuildCommand)) {
            command = GuildCommand;
            chatType = ChatType::Guild;
        } else if (text.starts_with(GlobalCommand)) {
            command = GlobalCommand;
            chatType = ChatType::Global;
        } else {
            AddSystemMsgInfo("There is no such command. Use /w NAME, /p or /g");
            return "";
        }
    }
    // Text with a slash has been given another type by now, so this has the form NAME MESSAGE.
    // Whisper gives its input back only if the message is too long. Otherwise its "/w NAME " is
    // dropped here, because the channel is already chosen.
    if (chatType == ChatType::Private) {
        return Whisper(text) == text ? text : "";  // refused: the player can shorten it
    }
    const std::string message(WithoutCommand(command, text));
    if (Trimmed(message).empty()) return "";
    if (IsTooLong(message)) return text;
    // These refusals return the whole text with its command, so the player can send it again once
    // he has joined.
    if (chatType == ChatType::Party && !_player->Party().InParty()) {
        AddSystemMsgInfo("You are not in a party!");
        return text;
    }
    if (chatType == ChatType::Guild && !_player->Guild().IsInGuild()) {
        AddSystemMsgInfo("You are not in a guild");
        return text;
    }
    if (chatType == ChatType::Party) CmdMsgParty(message);
    else if (chatType == ChatType::Guild) CmdMsgGuild(message);
    else if (chatType == ChatType::Local) CmdMsgLocal(message);
    else CmdMsgGlobal(message);
    // A typed command stays in the field: after "/p hello" it holds "/p ", and the next line goes
    // to the party too.
    return command.empty() ? "" : std::string(command) + " ";
}

std::string PlayerChat::Whisper(const std::string& text) {
    const std::string_view said = WithoutCommand(WhisperCommand, text);
    // "/w Bob hi there" leaves "Bob hi there": the blank is at 3, the name is "Bob", the message
    // "hi there". Without a blank, both positions are cut to the size, because substr throws
    // beyond the end; the message is then empty and the hint appears.
    const std::size_t blank = std::min(said.find(' '), said.size());
    const std::string name(said.substr(0, blank)), message(said.substr(std::min(blank + 1, said.size())));
    if (name.empty() || Trimmed(message).empty()) {
        AddSystemMsgInfo("Use /w NAME to whisper");
        return "";
    }
    if (name == _player->Nickname()) {
        AddSystemMsgInfo("You cannot whisper to yourself");
        return "";
    }
    if (IsTooLong(message)) return text;
    CmdMsgWhisper(name, message);
    return std::string(WhisperCommand) + " " + name + " ";
}

void PlayerChat::AddSystemMsgInfo(const std::string& message) {
    ChatUIController::AddMessage({ChatType::System, "", "(System)", message});
}

void PlayerChat::ObserverRpcLocalMessage(ToAll, const std::string& sender, const std::string& message) {
    ChatUIController::AddMessage({ChatType::Local, sender, "", message});
    GetWorld().Of<ChatUIController>().OnSpeech(Get<Figure>()->Held(), message);
}
void PlayerChat::TargetMsgWhisperFrom(ToOwner, const std::string& sender, const std::string& message) {
    ChatUIController::AddMessage({ChatType::Private, sender, "(FROM)", message});
}
void PlayerChat::TargetMsgWhisperTo(ToOwner, const std::string& receiver, const std::string& message) {
    // The name is the receiver's here, in the place that otherwise holds the sender; "(TO)" tells
    // the two apart.
    ChatUIController::AddMessage({ChatType::Private, receiver, "(TO)", message});
    AudioController::PlaySound("whisper");
}
void PlayerChat::TargetMsgWhispererNotOnline(ToOwner, const std::string& receiver) {
    AddSystemMsgInfo(receiver + " is not online.");
}
void PlayerChat::TargetMsgGuild(ToOwner, const std::string& sender, const std::string& message) {
    ChatUIController::AddMessage({ChatType::Guild, sender, "(Guild)", message});
}
void PlayerChat::TargetMsgParty(ToOwner, const std::string& sender, const std::string& message) {
    ChatUIController::AddMessage({ChatType::Party, sender, "(Party)", message});
}
void PlayerChat::TargetMsgInfo(ToOwner, const std::string& message) { AddSystemMsgInfo(message); }
void PlayerChat::TargetMsgRefusal(ToOwner, const std::string& why) {
    GameMessageUIController::ShowRedMessage(why);
    UIController::LoadingScreen(false);  // a refused way leads nowhere
}
