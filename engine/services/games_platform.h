#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/kinds.h"
#include "engine/services/service.h"
#include "engine/storage/storage.h"
#include "engine/time/date_time.h"

namespace engine {

enum class SignInStatus { Success, InternalError, Cancelled };
inline EnumNames<SignInStatus> NamesOf(SignInStatus) {
    return {{"Success", SignInStatus::Success}, {"InternalError", SignInStatus::InternalError}, {"Cancelled", SignInStatus::Cancelled}};
}

enum class SavedGameStatus {
    Success = 1,
    Timeout = -1,
    InternalError = -2,
    AuthenticationError = -3,
    BadInput = -4,
};

// What the platform tells about a saved game without handing over its content.
struct SavedGame {
    std::string name;
    TimeSpan playedTime{};
    std::string description;
};

// The player's saved games, kept by the platform for all of the player's devices.
// Each call answers in a later frame, on the main thread.
class SavedGames {
public:
    enum class Source { CacheOrNetwork, NetworkOnly };

    virtual ~SavedGames() = default;
    virtual void FetchAll(Source source, std::function<void(SavedGameStatus, std::vector<SavedGame>)> answer) = 0;
    // Of several versions the one with the longest played time stays. An unknown name begins an empty saved game.
    virtual void Open(std::string name, Source source, std::function<void(SavedGameStatus, SavedGame)> answer) = 0;
    virtual void Read(const SavedGame& opened, std::function<void(SavedGameStatus, Bytes)> answer) = 0;
    // Replaces the content together with played time and description.
    virtual void Commit(const SavedGame& update, Bytes content, std::function<void(SavedGameStatus, SavedGame)> answer) = 0;
};

// The service where the player has an account: sign-in, leaderboards, achievements, saved games.
class GamesPlatform : public Service<GamesPlatform> {
public:
    enum class SignIn { Silent, Interactive };
    enum class Screen { Leaderboards, Achievements };

    static std::shared_ptr<GamesPlatform> MakeLocal();

    virtual bool IsSignedIn() const = 0;
    virtual void Authenticate(SignIn how, std::function<void(SignInStatus)> answer) = 0;

    // None when the platform doesn't offer them.
    virtual SavedGames* GetSavedGames() = 0;

    virtual void ReportScore(std::string_view leaderboard, std::int64_t score) = 0;
    virtual void ReportProgress(std::string_view achievement, double percent) = 0;  // 100 unlocks it
    virtual void Increment(std::string_view achievement, int steps) = 0;
    virtual bool HasScreens() const = 0;  // of its own; without them, Show does nothing that one sees
    virtual void Show(Screen screen) = 0;
};

}
