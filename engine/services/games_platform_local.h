#pragma once

#include <map>
#include <optional>

#include "engine/data/resources.h"
#include "engine/flow/task.h"
#include "engine/services/games_platform.h"

namespace engine {

// A games platform on this machine. It keeps what it is given, in a folder that several installs may share as they
// would share an account. data/resources/LocalGamesPlatform.xml or a test decides how well it works.
class LocalGamesPlatform final : public GamesPlatform, private SavedGames {
public:
    enum class Request { SignIn, FetchAll, Open, Read, Commit };

    struct Settings final : Asset {
        std::string accountFolder = "GamesPlatform";  // a relative one lies in the game's own folder, where no backup takes them
        double delay = 0;                      // seconds before each answer, which comes in the next frame at the earliest
        bool hasNetwork = true;
        bool hasSavedGames = true;
        SignInStatus signIn = SignInStatus::Success;

        static void Describe(Fields<Settings>& fields);
    };

    LocalGamesPlatform();
    // The one in use, for tests. There must not be another platform.
    static LocalGamesPlatform& Current() { return dynamic_cast<LocalGamesPlatform&>(GamesPlatform::Current()); }

    bool IsSignedIn() const override { return isSignedIn; }
    void Authenticate(SignIn how, std::function<void(SignInStatus)> answer) override;
    SavedGames* GetSavedGames() override { return settings.hasSavedGames ? this : nullptr; }
    void ReportScore(std::string_view leaderboard, std::int64_t score) override;
    void ReportProgress(std::string_view achievement, double percent) override;
    void Increment(std::string_view achievement, int steps) override;
    void Show(Screen screen) override;

    void SignOut() { isSignedIn = false; }
    // The next request of this kind answers with `status`.
    void FailOnce(Request request, SavedGameStatus status) { failing[request] = status; }
    // The next request of this kind throws.
    void ThrowOnce(Request request) { throwing = request; }
    // One more version of a saved game, as two devices make them that were both offline.
    void AddVersion(const SavedGame& game, Bytes content);

    Settings& settings;
    std::vector<std::string> asked;  // every request: "Open MainCloudData"
    std::map<std::string, std::int64_t, std::less<>> scores;  // the best of each leaderboard
    std::map<std::string, double, std::less<>> progress;      // of achievements, in percent
    std::map<std::string, int, std::less<>> steps;            // of achievements that count

private:
    struct Version {
        SavedGame game;
        Bytes content;
    };

    void FetchAll(Source source, std::function<void(SavedGameStatus, std::vector<SavedGame>)> answer) override;
    void Open(std::string name, Source source, std::function<void(SavedGameStatus, SavedGame)> answer) override;
    void Read(const SavedGame& opened, std::function<void(SavedGameStatus, Bytes)> answer) override;
    void Commit(const SavedGame& update, Bytes content, std::function<void(SavedGameStatus, SavedGame)> answer) override;

    // Notes the request; tells how it will end, as far as that doesn't depend on the saved games.
    SavedGameStatus Begin(Request request, std::string_view what, Source source = Source::CacheOrNetwork);
    Task<> Later(std::function<void()> answer);

    // As they are now: another install may have changed them.
    std::vector<Version> LoadVersions() const;
    void SaveVersions(const std::vector<Version>& versions);
    void LoadReports();
    void SaveReports();

    bool isSignedIn = false;
    std::map<Request, SavedGameStatus> failing;
    std::optional<Request> throwing;
};

}
