#include "lobby/Leaving.h"
#include "lobby/ServerController.h"

bool ServerController::TurnOffServer(int timeInMinutes) {
    constexpr int Day = 24 * 60;
    if (std::exchange(_isTurningOff, true)) return false;
    GetWorld().GetRoutines().Start(TurnOffServerCoroutine(std::clamp(timeInMinutes, 0, Day) * 60), nullptr);
    return true;
}

Routine ServerController::TurnOffServerCoroutine(int timeInSeconds) {
    for (int left = timeInSeconds; left > 1; --left) {
        if ((left >= 60 && left % 60 == 0) || left == 30 || left == 15 || left <= 5) SendTurnOffMessage(left);
        co_await Seconds{1};
    }
    Quit();
}

void ServerController::SendTurnOffMessage(int time) {
    for (const uint32_t client : Lobby::Current().Clients())
        if (WorldCharacter* player = Lobby::Current().Find(client)->Player()) player->ShowTurnServerOff(time);
    Log::Info("Server will be turn off in {}", time);
}

void ServerController::Quit() {
    if (std::exchange(_isQuitting, true)) return;
    if (std::exchange(IsLoading, true)) _hasEnded = true;  // nobody has come in yet
    else GetWorld().GetRoutines().Start(Shutdown(), nullptr);
}

// Each step is guarded on its own: an error in one must not keep the others from being saved.
Routine ServerController::Shutdown() {
    Log::Info("The server ends; {} characters are being saved.", Lobby::Current().Characters());
    _autosave.Stop();
    Guarded("bonus", [this] { StoreXpBonus(); });
    for (const uint32_t client : Lobby::Current().Clients())
        Guarded("leaving", [&] { Leaving::Current().Now(client); });
    Guarded("statistics", [this] { UpdateGameStatistics(); });
    Guarded("saves", [this] { OnSave(); });
    // The world goes on meanwhile: players are told that their connections end, and characters who still wait for the
    // database leave in order.
    const double start = GetWorld().Now(), end = start + 60;
    const auto isSaved = [] {
        return MySqlDataContext::Instance().Finish(std::chrono::seconds(0)) && !Lobby::Current().Characters();
    };
    double said = start - 5;
    do {
        co_await NextFrame{};
        const double now = GetWorld().Now();
        if (now < said + 10) continue;
        said = now;
        Log::Warning(
            "The end waits for the database, which has not taken everything yet. In "
            "{:.0f} s the server ends without it.",
            end - now);
    } while (!isSaved() && GetWorld().Now() < end);
    _hasFailed = !isSaved();
    if (_hasFailed) Log::Error("The database has not taken everything: what happened since the last save is lost.");
    else Log::Info("Everything is saved.");
    _hasEnded = true;
}
