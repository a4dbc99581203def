#pragma once

#include <string>

namespace playtest {

// One field of an authored asset, until the game ends. `path` leads through records and maps: "conduct.Show". Throws a
// Failure if there is no such field, or if the value doesn't fit.
void SetAssetField(const std::string& asset, const std::string& path, const std::string& value);

// A value on the local server of the remote configuration, from the next fetch on. Each start of the game fetches.
void SetRemoteValue(const std::string& key, const std::string& value);

}
