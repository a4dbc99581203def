/*
 * Turns the platform's sign-in and saved-games callbacks into tasks that can be awaited. Each
 * request goes through Ask, which marks its kind as Process in the shared state, hands the client
 * a callback and waits until that has filled a slot. Loading and saving take two such steps, Open
 * and then Read or Commit, and end at the first one that fails. The status fields double as locks:
 * a request looks at its own before it starts and is refused while that says Process.
 */
#include "game/saving/cloud_saving_module.h"

#include "engine/application/shared_state.h"
#include "engine/log/log.h"
#include "framework/reactive/observed.h"

namespace game::saving {

using engine::GamesPlatform;
using engine::Log;
using engine::SavedGame;
using engine::SavedGames;
using engine::SavedGameStatus;
using engine::SignInStatus;
using engine::Task;
using framework::reactive::TextOf;
using enum CloudRequestStatus;

namespace {

constexpr SavedGames::Source source = SavedGames::Source::CacheOrNetwork;

struct State {
    bool isAuthenticate = false;
    bool isAuthenticateProcess = false;
    // The last outcome of each kind of request, or Process.
    CloudRequestStatus fetch = None, load = None, save = None;
};

engine::SharedState<State> state;

template<class T>
struct Answer {
    CloudRequestStatus status;
    T value;
};

// Lets `request` call the client and waits for its answer. `status` is Process meanwhile.
template<class T, class Request>
Task<Answer<T>> Ask(CloudRequestStatus State::*status, Request request) {
    // Without a client nothing is sent. The status goes into the field as well, so the kind isn't
    // left at Process and can be asked again.
    SavedGames* const client = GamesPlatform::Current().GetSavedGames();
    if (!client) {
        Log::Warning("CloudSavingModule - The platform has no saved games!");
        co_return Answer<T>{(*state).*status = NullInstanceError, {}};
    }
    (*state).*status = Process;
    // The callback holds its own share of the slot, so an answer that arrives after this coroutine
    // is gone still has somewhere to write.
    const auto answer = std::make_shared<std::optional<Answer<T>>>();
    try {
        // The platform's number is taken over as it is, without a table between the two enums.
        // CloudRequestStatus has to keep the same numbers for the same outcomes.
        request(*client, [answer](SavedGameStatus result, T value) {
            answer->emplace(Answer<T>{static_cast<CloudRequestStatus>(result), std::move(value)});
        });
    } catch (...) {
        (*state).*status = InternalError;  // or every later request would be refused
        throw;
    }
    // `request` stays in this coroutine's frame during the wait, and with it whatever the lambda
    // captured, such as the bytes of a commit.
    co_await engine::Until([&] { return answer->has_value(); });
    (*state).*status = (*answer)->status;
    co_return std::move(**answer);
}

// The log's sentence about how a step ended.
void Tell(std::string_view operation, std::string_view step, CloudRequestStatus status) {
    if (status == Success) Log::Information("{} - {} success with status {}!", operation, step, TextOf(status));
    else Log::Warning("{} - {} failed with status {}!", operation, step, TextOf(status));
}

// A failed sign-in clears the process flag too: that ends the wait in Authenticate and lets a
// later call try again.
void OnAuthenticateComplete(SignInStatus status) {
    state->isAuthenticate = status == SignInStatus::Success;
    state->isAuthenticateProcess = false;
    Log::Information("CloudSavingModule.OnAuthenticateComplete - {} with status {}", state->isAuthenticate ? "Success" : "Failed",
                     TextOf(status));
}

}

bool CloudSavingModule::IsAuthenticate() { return state->isAuthenticate; }

// Asks the platform first, so a player who is signed in already starts no interactive attempt. A
// call during a running attempt starts no second one but waits for the same flag. The task carries
// no result: callers read IsAuthenticate afterwards.
Task<> CloudSavingModule::Authenticate() {
    GamesPlatform& platform = GamesPlatform::Current();
    state->isAuthenticate = platform.IsSignedIn();
    if (state->isAuthenticate) co_return;
    if (!state->isAuthenticateProcess) {
        platform.Authenticate(GamesPlatform::SignIn::Interactive, OnAuthenticateComplete);
        state->isAuthenticateProcess = true;
    }
    co_await engine::Until([] { return !state->isAuthenticateProcess; });
}

// The list of saved games is dropped, only the status counts.
Task<CloudRequestStatus> CloudSavingModule::FetchAllAsync(bool isNetworkOnly) {
    if (state->fetch == Process) {
        Log::Warning("CloudFetchHandle.FetchAllAsync - Already fetching!");
        co_return Process;
    }
    const SavedGames::Source from = isNetworkOnly ? SavedGames::Source::NetworkOnly : source;
    const auto fetchAll = [from](SavedGames& client, auto answer) { client.FetchAll(from, std::move(answer)); };
    const auto fetched = co_await Ask<std::vector<SavedGame>>(&State::fetch, fetchAll);
    // Ask has already logged a missing client, so it isn't told twice.
    if (fetched.status != NullInstanceError) Tell("CloudFetchHandle.FetchAllAsync", "Fetch", fetched.status);
    co_return fetched.status;
}

Task<CloudData> CloudSavingModule::LoadAsync(std::string key) {
    constexpr const char* operation = "CloudLoadHandle.LoadAsync";
    if (state->load == Process) {
        Log::Warning("{} - Already loading!", operation);
        co_return CloudData{Process, {}};
    }
    const auto open = [key](SavedGames& client, auto answer) { client.Open(key, source, std::move(answer)); };
    const auto opened = co_await Ask<SavedGame>(&State::load, open);
    if (opened.status == NullInstanceError) co_return CloudData{NullInstanceError, {}};
    Tell(operation, "Resolution", opened.status);
    if (opened.status != Success) co_return CloudData{opened.status, {}};

    // Read needs the handle that Open returned, not the key, so a failed Open has to end the load
    // before this.
    const auto read = [game = opened.value](SavedGames& client, auto answer) { client.Read(game, std::move(answer)); };
    auto loaded = co_await Ask<Bytes>(&State::load, read);
    Tell(operation, "Load", loaded.status);
    co_return CloudData{loaded.status, std::move(loaded.value)};
}

Task<CloudRequestStatus> CloudSavingModule::SaveAsync(std::string key, Bytes data, engine::TimeSpan playTime, LongerRecord longer) {
    constexpr const char* operation = "CloudSaveHandle.SaveAsync";
    if (state->save == Process) {
        Log::Warning("{} - Already saving!", operation);
        co_return Process;
    }
    const auto open = [key](SavedGames& client, auto answer) { client.Open(key, source, std::move(answer)); };
    const auto opened = co_await Ask<SavedGame>(&State::save, open);
    if (opened.status == NullInstanceError) co_return NullInstanceError;
    Tell(operation, "Resolution", opened.status);
    if (opened.status != Success) co_return opened.status;
    // Open has just delivered the stored record's time, so the two can be compared before anything
    // is overwritten. With 120 minutes stored and 90 played here, Kept ends the save; with 90 and
    // 90 it goes on, since only a longer record stays.
    if (longer == LongerRecord::Kept && opened.value.playedTime > playTime) {
        Log::Information("{} - The record has more played time and is kept", operation);
        // Replaces the Success that opening left in the field, so the last outcome tells that
        // nothing was committed.
        co_return state->save = LongerRecordKept;
    }

    const SavedGame update{key, playTime, fmt::format("Saved game at {}", engine::ToText(engine::Calendar::now()))};
    const auto commit = [update, data = std::move(data)](SavedGames& client, auto answer) {
        client.Commit(update, data, std::move(answer));
    };
    const auto saved = co_await Ask<SavedGame>(&State::save, commit);
    Tell(operation, "Save", saved.status);
    co_return saved.status;
}

}
