/*
 * Keeps the saved games, scores and achievements of a games platform in two files of the account
 * folder. A request for saved games settles its status at once in BeginSavedGames; its callback
 * then reads the whole list anew and, after a change, writes it back whole. Several versions of
 * one name may lie in the list until Open or Commit leaves a single one. Reports live in three
 * maps, which the constructor fills from their file and each report writes out again.
 */
#include "engine/services/local/local_games_platform.h"

#include <algorithm>
#include <sstream>

#include "engine/storage/binary.h"
#include "engine/storage/file_store.h"
#include "engine/storage/sealed.h"

namespace engine {

namespace {

FileStore& Store() {
    // Static, so the store is made once, at its first use.
    static FileStore& store = FileStore::Make("GamesPlatform");
    return store;
}

}

std::shared_ptr<GamesPlatform> GamesPlatform::MakeLocal() { return std::make_shared<LocalGamesPlatform>(); }

void LocalGamesPlatform::Settings::Describe(Fields<Settings>& fields) {
    fields.Include<StandInSettings>();
    fields("accountFolder", &Settings::accountFolder);
    fields("hasNetwork", &Settings::hasNetwork);
    fields("hasSavedGames", &Settings::hasSavedGames);
}

LocalGamesPlatform::LocalGamesPlatform(Settings& settings) : StandIn(settings), settings(settings) { LoadReports(); }

void LocalGamesPlatform::Authenticate(SignIn, std::function<void(SignInStatus)> answer) {
    const Conduct conduct = Begin("SignIn");
    Later([this, conduct, answer = std::move(answer)] {
        // An attempt that doesn't work also ends an earlier sign-in.
        isSignedIn = conduct == Conduct::Works;
        const SignInStatus refusal = conduct == Conduct::Refuses ? SignInStatus::Cancelled : SignInStatus::InternalError;
        answer(isSignedIn ? SignInStatus::Success : refusal);
    });
}

void LocalGamesPlatform::FetchAll(Source source, std::function<void(SavedGameStatus, std::vector<SavedGame>)> answer) {
    const SavedGameStatus status = BeginSavedGames("FetchAll", "", source);
    Later([this, status, answer = std::move(answer)] {
        std::vector<SavedGame> games;
        if (status == SavedGameStatus::Success) {
            // A name with several versions is listed once for each of them.
            for (const Version& version : LoadVersions()) games.push_back(version.game);
        }
        answer(status, std::move(games));
    });
}

void LocalGamesPlatform::Open(std::string name, Source source, std::function<void(SavedGameStatus, SavedGame)> answer) {
    // An empty name is turned down without going through Begin.
    const SavedGameStatus status = name.empty() ? SavedGameStatus::BadInput : BeginSavedGames("Open", name, source);
    Later([this, status, name = std::move(name), answer = std::move(answer)] {
        if (status != SavedGameStatus::Success) return answer(status, {});
        std::vector<Version> versions = LoadVersions();
        // Brings the versions of this name to the front; the other games begin at `others`.
        const auto others = std::partition(versions.begin(), versions.end(), [&](const Version& each) { return each.game.name == name; });
        // The version with the longest playing time wins: of 40 and 55 minutes, the one with 55.
        // Between equal ones, the first in the range is taken.
        const auto longest = std::max_element(versions.begin(), others, [](const Version& a, const Version& b) {
            return a.game.playedTime < b.game.playedTime;
        });
        // An empty range gives `others` itself: the name is new and starts as an empty saved game.
        // Otherwise the winner is moved out here, before the erase below destroys its place.
        Version opened = longest == others ? Version{{name, {}, {}}, {}} : std::move(*longest);
        // A copy for the answer, as `opened` is moved into the list first.
        const SavedGame game = opened.game;
        versions.erase(versions.begin(), others);
        versions.push_back(std::move(opened));
        // From here on a new name is on file for Read to find, and the versions that lost are
        // gone.
        SaveVersions(versions);
        answer(status, game);
    });
}

void LocalGamesPlatform::Read(const SavedGame& opened, std::function<void(SavedGameStatus, Bytes)> answer) {
    const SavedGameStatus status = BeginSavedGames("Read", opened.name);
    Later([this, status, name = opened.name, answer = std::move(answer)] {
        if (status != SavedGameStatus::Success) return answer(status, {});
        // The loop keeps the returned list alive, and as nobody else uses it, the content can be
        // moved out.
        for (Version& version : LoadVersions()) {
            if (version.game.name == name) return answer(status, std::move(version.content));
        }
        // No version of this name is on file, as when it was never opened or committed.
        answer(SavedGameStatus::BadInput, {});
    });
}

void LocalGamesPlatform::Commit(const SavedGame& update, Bytes content, std::function<void(SavedGameStatus, SavedGame)> answer) {
    const SavedGameStatus status = BeginSavedGames("Commit", update.name);
    Later([this, status, version = Version{update, std::move(content)}, answer = std::move(answer)] {
        if (status == SavedGameStatus::Success) {
            std::vector<Version> versions = LoadVersions();
            // Every version of this name gives way to the committed one, whatever their playing
            // times.
            std::erase_if(versions, [&](const Version& each) { return each.game.name == version.game.name; });
            versions.push_back(version);
            SaveVersions(versions);
        }
        answer(status, version.game);
    });
}

// Doesn't look for the name, so the new version lies beside those already there until Open
// chooses.
void LocalGamesPlatform::AddVersion(const SavedGame& game, Bytes content) {
    std::vector<Version> versions = LoadVersions();
    versions.push_back({game, std::move(content)});
    SaveVersions(versions);
}

// The checks go in order: a failing conduct comes before a missing sign-in, and that before a
// missing network.
SavedGameStatus LocalGamesPlatform::BeginSavedGames(const std::string& request, std::string_view what, Source source) {
    const Conduct conduct = Begin(request, what);
    if (conduct == Conduct::Fails) return SavedGameStatus::InternalError;
    if (conduct == Conduct::Refuses || !isSignedIn) return SavedGameStatus::AuthenticationError;
    // Without a network, a source that accepts the cache still succeeds; another one times out.
    return settings.hasNetwork || source == Source::CacheOrNetwork ? SavedGameStatus::Success : SavedGameStatus::Timeout;
}

std::vector<LocalGamesPlatform::Version> LocalGamesPlatform::LoadVersions() const {
    const std::optional<Bytes> file = Store().Read(std::filesystem::path(settings.accountFolder) / "saved_games.bin");
    const auto content = file ? Unsealed(*file) : std::nullopt;
    // A file that is missing or can't be unsealed counts as no saved games.
    if (!content) return {};
    BinaryReader reader(*content);
    std::vector<Version> versions(reader.ReadList().value_or(0));
    // The fields must be read in the order in which SaveVersions writes them. One that can't be
    // read becomes empty or 0.
    for (Version& version : versions) {
        version.game.name = reader.Read<std::string>().value_or("");
        version.game.playedTime = TimeSpan(reader.Read<std::int64_t>().value_or(0));
        version.game.description = reader.Read<std::string>().value_or("");
        version.content = reader.Read<Bytes>().value_or(Bytes());
    }
    return versions;
}

void LocalGamesPlatform::SaveVersions(const std::vector<Version>& versions) {
    BinaryWriter writer;
    writer.BeginList(versions.size());
    for (const Version& version : versions) {
        writer.Write(version.game.name);
        // A bare count of TimeSpan's ticks, so another unit there would change what existing files
        // mean.
        writer.Write(version.game.playedTime.count());
        writer.Write(version.game.description);
        writer.Write(version.content);
    }
    Store().Write(std::filesystem::path(settings.accountFolder) / "saved_games.bin", Sealed(writer.Take()));
}

void LocalGamesPlatform::ReportScore(std::string_view leaderboard, std::int64_t score) {
    Begin("ReportScore", fmt::format("{} {}", leaderboard, score));
    // try_emplace leaves an existing score alone and otherwise puts in the new one, so a negative
    // first score isn't measured against 0. With 900 on record, 700 changes nothing.
    const auto [best, isFirst] = scores.try_emplace(std::string(leaderboard), score);
    best->second = std::max(best->second, score);
    SaveReports();
}

void LocalGamesPlatform::ReportProgress(std::string_view achievement, double percent) {
    Begin("ReportProgress", fmt::format("{} {}", achievement, percent));
    // An achievement not seen before starts at 0. Progress never falls and ends at 100: reports of
    // 40, 130 and 60 leave 40, 100 and 100.
    double& reached = progress[std::string(achievement)];
    reached = std::max(reached, std::min(percent, 100.0));
    SaveReports();
}

void LocalGamesPlatform::Increment(std::string_view achievement, int count) {
    Begin("Increment", fmt::format("{} {}", achievement, count));
    // Counts add up, where scores and percentages keep the highest: 3 and then 2 make 5.
    steps[std::string(achievement)] += count;
    SaveReports();
}

void LocalGamesPlatform::Show(Screen screen) {
    Begin("Show", screen == Screen::Leaderboards ? "Leaderboards" : "Achievements");
}

void LocalGamesPlatform::LoadReports() {
    const Bytes file = Store().Read(std::filesystem::path(settings.accountFolder) / "reports.txt").value_or(Bytes());
    std::istringstream text(std::string(file.begin(), file.end()));
    // A record is a kind, an id and a number with white space between them, so an id mustn't
    // contain any. Reading ends with the text, or at a number that can't be read.
    for (std::string kind, id; text >> kind >> id;) {
        if (kind == "score") text >> scores[id];
        else if (kind == "percent") text >> progress[id];
        else if (kind == "steps") text >> steps[id];
    }
}

// Writes all three maps anew, one record to a line, such as "score world 900". The words in front
// are those LoadReports looks for.
void LocalGamesPlatform::SaveReports() {
    std::string text;
    for (const auto& [id, score] : scores) text += fmt::format("score {} {}\n", id, score);
    for (const auto& [id, percent] : progress) text += fmt::format("percent {} {}\n", id, percent);
    for (const auto& [id, count] : steps) text += fmt::format("steps {} {}\n", id, count);
    Store().Write(std::filesystem::path(settings.accountFolder) / "reports.txt", Bytes(text.begin(), text.end()));
}

}
