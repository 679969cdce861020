#include "crowd/Bot.h"
#include "crowd/Forger.h"
#include "crowd/habits/Mind.h"
#include "foundation/Version.h"
#include "lobby/messages/CharacterMessages.h"
#include "lobby/messages/LoginMessages.h"
#include "player/Player.h"
#include "view/DropShows.h"
#include "world/maps/Maps.h"

// A link that can be served without its client: what comes waits for the next frame.
class Mailbox : public LinkAround {
public:
    using LinkAround::LinkAround;
    void Fetch() {
        _link->Receive([this](LinkEvent event, Bytes bytes) {
            _letters.emplace_back(event, std::vector<uint8_t>(bytes.begin(), bytes.end()));
        });
    }
    void Receive(const Take& take) override {
        for (const auto& [event, bytes] : std::exchange(_letters, {})) take(event, bytes);
        _link->Receive(take);
    }

private:
    std::vector<std::pair<LinkEvent, std::vector<uint8_t>>> _letters;
};

Bot::Bot(BotPlan plan, LinkAddress server, const MindSetting& setting)
    : _plan(std::move(plan)),
      _server(std::move(server)),
      _deeds(setting.deeds),
      _world(World::Role::Client),
      _network(NetworkClient::Of(_world)),
      _mind(_plan.habit->make(setting)) {
    const World::Use use(_world);
    if (!_plan.onlyLists) _world.Of<Maps>().Open(_world);
    _network.OnState.Listen(&_ears, [this](ClientState state) {
        if (state == ClientState::Started) return Greet();
        if (state != ClientState::Stopped) return;
        _mail = nullptr;
        if (_stage > Stage::Opening) ++(*_plan.habit == Habit::Misbehave ? _deeds.thrownOut : _deeds.lost);
        SetStage(Stage::Away);
        Try(0.5f, {});
    });
    _network.RegisterHandler<AccountCreateResponseMessage>([this](const AccountCreateResponseMessage&) { LogIn(); });
    _network.RegisterHandler<LoginResponseMessage>([this](const LoginResponseMessage& message) {
        if (message.isSuccess) return _network.Send(ConfirmLoginMessage{*message.loginToken});
        ++_deeds.refused;
        Try(0.5f, [this] { LogIn(); });
    });
    _network.RegisterHandler<LoadCharactersResponseMessage>([this](const LoadCharactersResponseMessage& message) {
        SetStage(Stage::Listed);
        if (_plan.onlyLists) return;
        Choose(message.characterPackets);
    });
    _network.RegisterHandler<CharacterSelectResponseMessage>([this](const CharacterSelectResponseMessage& message) {
        if (message.isSuccess) return;
        ++_deeds.refused;
        Try(0.5f, [this] { _network.Send(CharacterSelectMessage{_plan.login + (_plan.startsAnew ? "b" : "")}); });
    });
}

Bot::~Bot() { SetStage(Stage::Away); }

void Bot::SetStage(Stage stage) {
    const auto count = [this](int by) {
        if (Lists()) _deeds.listed += by;
        if (Plays()) _deeds.playing += by;
    };
    count(-1);
    _stage = stage;
    count(1);
}

void Bot::Choose(const std::vector<CharacterPacket>& characters) {
    const auto make = [this](const std::string& name) {
        _network.Send(
            CharacterCreateMessage{name, static_cast<ClassType>(Random::Range(0, 4)), CharacterSkinType::Male1});
    };
    if (characters.empty()) return make(_plan.login);
    if (!_plan.startsAnew) return _network.Send(CharacterSelectMessage{characters.front().name});
    if (characters.size() == 1) {
        _isNew = true;
        return make(_plan.login + "b");
    }
    if (std::exchange(_isNew, false)) return _network.Send(CharacterSelectMessage{characters.back().name});
    _network.Send(DeleteCharacteMessage{characters.back().name + " "});  // as somebody types it
    ++_deeds.deleted;
}

void Bot::Greet() {
    if (!_plan.signsUp) return LogIn();
    _network.Send(
        AccountCreateMessage{_plan.login, BotPlan::Password, BotPlan::Password, _plan.login + "@example.org"});
}

void Bot::LogIn() {
    SetStage(Stage::LoggingIn);
    _network.Send(LogInRequestMessage{_plan.login, BotPlan::Password, GameVersion, {}});
}

void Bot::Answer() {
    if (_mail) _mail->Fetch();
}

void Bot::Frame(float seconds) {
    ++_deeds.frames;
    const World::Use use(_world);
    if (_wait > 0 && (_wait -= seconds) <= 0 && _again) std::exchange(_again, {})();
    if (_network.State() == ClientState::Stopped && _wait <= 0) {
        SetStage(Stage::Opening);
        auto link = ConnectLink(_server);
        if (*_plan.habit == Habit::Forge) link = std::make_unique<Forger>(std::move(link));
        if (_plan.way) link = _plan.way(std::move(link));
        auto mail = std::make_unique<Mailbox>(std::move(link));
        Mailbox* const box = mail.get();
        _network.Connect(std::move(mail));
        _mail = box;
    }
    if (Player* player = ClientLocalPlayer::Get()) {
        if (!Plays()) SetStage(Stage::Playing);
        _mind->Step(*player, seconds);
    }
    _network.Frame(seconds);
    DropShows(_world);
}
