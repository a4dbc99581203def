#pragma once

#include <map>

#include "engine/services/games_platform.h"
#include "engine/services/local/stand_in.h"

namespace engine {

// A games platform on this machine. It keeps what it is given, in a folder that several installs may share as they
// would share an account.
class LocalGamesPlatform final : public GamesPlatform, public StandIn, private SavedGames {
public:
    struct Settings final : StandInSettings {
        std::string accountFolder = "GamesPlatform";  // a relative one lies in the game's own folder, where no backup takes them
        bool hasNetwork = true;
        bool hasSavedGames = true;

        static void Describe(Fields<Settings>& fields);
    };

    explicit LocalGamesPlatform(Settings& settings = SettingsOf<Settings>("services/games_platform"));
    // The one in use, for tests. There must not be another platform.
    static LocalGamesPlatform& Current() { return dynamic_cast<LocalGamesPlatform&>(GamesPlatform::Current()); }

    bool IsSignedIn() const override { return isSignedIn; }
    void Authenticate(SignIn how, std::function<void(SignInStatus)> answer) override;
    SavedGames* GetSavedGames() override { return settings.hasSavedGames ? this : nullptr; }
    void ReportScore(std::string_view leaderboard, std::int64_t score) override;
    void ReportProgress(std::string_view achievement, double percent) override;
    void Increment(std::string_view achievement, int steps) override;
    bool HasScreens() const override { return false; }
    void Show(Screen screen) override;

    void SignOut() { isSignedIn = false; }
    // One more version of a saved game, as two devices make them that were both offline.
    void AddVersion(const SavedGame& game, Bytes content);

    Settings& settings;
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
    SavedGameStatus BeginSavedGames(const std::string& request, std::string_view what, Source source = Source::CacheOrNetwork);

    // As they are now: another install may have changed them.
    std::vector<Version> LoadVersions() const;
    void SaveVersions(const std::vector<Version>& versions);
    void LoadReports();
    void SaveReports();

    bool isSignedIn = false;
};

}
