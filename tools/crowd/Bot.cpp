#include "crowd/Bot.h"
#include "crowd/Forger.h"
#include "lobby/messages/CharacterMessages.h"
#include "lobby/messages/LoginMessages.h"
#include "player/Player.h"
#include "view/WorldView.h"
#include "world/maps/Maps.h"

Bot::Bot(BotPlan plan, LinkAddress server, Ways& ways, Company& company, Deeds& deeds)
    : plan_(std::move(plan)), server_(std::move(server)), deeds_(deeds), world_(World::Role::Client), network_(NetworkClient::Of(world_)),
      mind_(plan_.habit, ways, company, deeds) {
    const World::Use use(world_);
    world_.Of<Maps>().Open(world_);
    network_.OnState.Listen(&ears_, [this](ClientState state) {
        if (state == ClientState::Started) return Greet();
        if (state != ClientState::Stopped) return;
        if (stage_ > Stage::Opening) ++deeds_.lost;
        SetStage(Stage::Away);
        Try(0.5f, {});
    });
    network_.RegisterHandler<AccountCreateResponseMessage>([this](const AccountCreateResponseMessage&) { LogIn(); });
    network_.RegisterHandler<LoginResponseMessage>([this](const LoginResponseMessage& message) {
        if (message.isSuccess) return network_.Send(ConfirmLoginMessage{*message.loginToken});
        ++deeds_.refused;
        Try(0.5f, [this] { LogIn(); });
    });
    network_.RegisterHandler<LoadCharactersResponseMessage>([this](const LoadCharactersResponseMessage& message) {
        SetStage(Stage::Listed);
        if (plan_.onlyLists) return;
        if (message.characterPackets.empty()) network_.Send(CharacterCreateMessage{plan_.login, static_cast<ClassType>(Random::Range(0, 4)), CharacterSkinType::Male1});
        else network_.Send(CharacterSelectMessage{message.characterPackets.front().name});
    });
    network_.RegisterHandler<CharacterSelectResponseMessage>([this](const CharacterSelectResponseMessage& message) {
        if (message.isSuccess) return;
        ++deeds_.refused;
        Try(0.5f, [this] { network_.Send(CharacterSelectMessage{plan_.login}); });
    });
}

Bot::~Bot() { SetStage(Stage::Away); }

void Bot::SetStage(Stage stage) {
    const auto count = [this](int by) {
        if (Lists()) deeds_.listed += by;
        if (Plays()) deeds_.playing += by;
    };
    count(-1);
    stage_ = stage;
    count(1);
}

void Bot::Greet() {
    if (!plan_.signsUp) return LogIn();
    network_.Send(AccountCreateMessage{plan_.login, BotPlan::Password, BotPlan::Password, plan_.login + "@example.org"});
}

void Bot::LogIn() {
    SetStage(Stage::LoggingIn);
    network_.Send(LogInRequestMessage{plan_.login, BotPlan::Password, VAELMOOR_VERSION, {}});
}

void Bot::Frame(float seconds) {
    const World::Use use(world_);
    if (wait_ > 0 && (wait_ -= seconds) <= 0 && again_) std::exchange(again_, {})();
    if (network_.State() == ClientState::Stopped && wait_ <= 0) {
        SetStage(Stage::Opening);
        auto link = ConnectLink(server_);
        if (plan_.habit == Habit::Forge) link = std::make_unique<Forger>(std::move(link));
        network_.Connect(std::move(link));
    }
    if (Player* player = ClientLocalPlayer::Get()) {
        if (!Plays()) SetStage(Stage::Playing);
        mind_.Step(*player, seconds);
    }
    network_.Frame(seconds);
    // Nobody looks at these.
    auto& view = world_.Of<WorldView>();
    view.texts.clear(), view.effects.clear(), view.markers.clear();
}
