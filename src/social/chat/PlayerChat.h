#pragma once
#include "engine/net/NetworkBehaviour.h"
#include "view/ChatUIController.h"

class Player;

// What somebody says to all who play.
struct GlobalMessage {
    std::string sender, message;
};
BOOST_DESCRIBE_STRUCT(GlobalMessage, (), (sender, message))

// What a character says and hears. The server passes words on and keeps none: they stand in no log and in no database.
class PlayerChat : public NetworkBehaviour {
public:
    static constexpr int MaxLength = 90;  // in UTF-16 units; what is longer reaches nobody

    void CmdMsgGlobal(FromOwner, const std::string& message);
    void CmdMsgLocal(FromOwner, const std::string& message);
    void CmdMsgParty(FromOwner, const std::string& message);
    void CmdMsgGuild(FromOwner, const std::string& message);
    void CmdMsgWhisper(FromOwner, const std::string& playerName, const std::string& message);
    void ObserverRpcLocalMessage(ToAll, const std::string& sender, const std::string& message);
    void TargetMsgWhisperFrom(ToOwner, const std::string& sender, const std::string& message);
    void TargetMsgWhisperTo(ToOwner, const std::string& receiver, const std::string& message);
    void TargetMsgWhispererNotOnline(ToOwner, const std::string& receiver);
    void TargetMsgGuild(ToOwner, const std::string& sender, const std::string& message);
    void TargetMsgParty(ToOwner, const std::string& sender, const std::string& message);
    void TargetMsgInfo(ToOwner, const std::string& message);  // a message of the game for this player alone
    void TargetMsgRefusal(ToOwner, const std::string& why);   // the same, but shown above any open window
    CALLS(PlayerChat, NetworkBehaviour, CmdMsgGlobal, CmdMsgLocal, CmdMsgParty, CmdMsgGuild, CmdMsgWhisper,
        ObserverRpcLocalMessage, TargetMsgWhisperFrom, TargetMsgWhisperTo, TargetMsgWhispererNotOnline, TargetMsgGuild,
        TargetMsgParty, TargetMsgInfo, TargetMsgRefusal)

    static void SendGlobalMessage(const std::string& sender, const std::string& message);  // to everybody who plays

    // On the owner's client: sends a typed line, to the channel that its command names or else to the given one.
    // Returns the text with which the next line begins.
    std::string OnSubmit(const std::string& text, ChatType chatType);
    static void AddSystemMsgInfo(const std::string& message);

    void Awake() override;
    void OnStartClient() override;

private:
    bool MayPassOn(const std::string& message, double seconds);
    std::string Whisper(const std::string& text);
    Player* _player = nullptr;
    double _restedFromTalking = 0;  // the time (of the server's world) from which ten lines at once are allowed again
};
