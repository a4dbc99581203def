#pragma once

#include "engine/data/kinds.h"
#include "engine/flow/task.h"
#include "engine/services/games_platform.h"

namespace game::saving {

using engine::Bytes;

enum class CloudRequestStatus : std::int32_t {
    None = 128,    // nothing was asked yet
    Process = 64,  // one is on its way
    Success = 1,
    TimeoutError = -1,
    InternalError = -2,
    AuthenticationError = -3,
    BadInputError = -4,
    NullInstanceError = -11,  // the platform has no saved games
    LongerRecordKept = -12,   // what was to be replaced has more played time
};
inline engine::EnumNames<CloudRequestStatus> NamesOf(CloudRequestStatus) {
    using enum CloudRequestStatus;
    return {{"None", None},
            {"Process", Process},
            {"Success", Success},
            {"TimeoutError", TimeoutError},
            {"InternalError", InternalError},
            {"AuthenticationError", AuthenticationError},
            {"BadInputError", BadInputError},
            {"NullInstanceError", NullInstanceError},
            {"LongerRecordKept", LongerRecordKept}};
}

struct CloudData {
    CloudRequestStatus status;
    Bytes data;  // empty unless the status is Success
};

enum class LongerRecord { Kept, Replaced };

// The player's account and saved games, as tasks. Of each kind of request one runs at a time: a second one ends at once
// with the status Process. What the platform throws reaches the caller. Main thread only.
class CloudSavingModule {
public:
    // Ends when the player is signed in or the attempt is over.
    static engine::Task<> Authenticate();
    static bool IsAuthenticate();

    // Tells whether the platform can be reached.
    static engine::Task<CloudRequestStatus> FetchAllAsync(bool isNetworkOnly);
    static engine::Task<CloudData> LoadAsync(std::string key);
    static engine::Task<CloudRequestStatus> SaveAsync(std::string key, Bytes data, engine::TimeSpan playTime,
                                                      LongerRecord longer = LongerRecord::Replaced);
};

}
