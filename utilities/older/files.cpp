/*
 * Keeps text tables and a running number in one file store. A table grows by reading the whole
 * file, adding a line and writing it all back. The number is loaded when the counter is
 * constructed, counted up in memory and saved after each batch.
 */
#include "utilities/older/files.h"

#include <ctime>
#include <optional>

#include <fmt/format.h>

#include "engine/application/shared_state.h"
#include "engine/log/log.h"
#include "engine/storage/binary.h"
#include "engine/storage/file_store.h"
#include "engine/storage/sealed.h"

namespace utilities::older {

using engine::Bytes;
using engine::FileStore;

namespace {

FileStore& Store() {
    // Made at the first call, so it doesn't depend on the order in which globals are set up.
    static FileStore& store = FileStore::Make("Diagnostics");
    return store;
}

void Append(const std::string& file, const std::vector<std::string>& values) {
    const std::optional<Bytes> before = Store().Read(file);
    // A missing file counts as empty, but one that exists and can't be read must not be written,
    // or the new line would replace all its content.
    if (!before && Store().Has(file)) {
        engine::Log::Error("{} can't be read just now; it stays as it is, without the new line", file);
        return;
    }
    Bytes content = before.value_or(Bytes{});
    for (const std::string& value : values) {
        content.insert(content.end(), value.begin(), value.end());
        content.push_back('\t');
    }
    content.push_back('\n');
    Store().Write(file, std::move(content));
}

constexpr const char* idFile = "R_ID";

struct Counter {
    Counter() {
        const std::optional<Bytes> stored = Store().Read(idFile);
        // No file at all means a first run, and the numbers begin at 0.
        if (!stored && !Store().Has(idFile)) return;
        const auto content = stored ? engine::Unsealed(*stored) : std::nullopt;
        const auto read = content ? engine::FromBinary<std::uint32_t>(*content) : std::nullopt;
        if (!read) engine::Log::Warning("{} can't be read; numbers go on from the time of day, far above all that were given out", idFile);
        next = read.value_or(static_cast<std::uint32_t>(std::time(nullptr)));
    }
    std::uint32_t next = 0;
};
engine::SharedState<Counter> counter;

}

FileLog::FileLog(std::string fileName, const std::vector<std::string>& labels) : fileName(std::move(fileName)) {
    if (Store().Has(this->fileName)) return;
    if (labels.empty()) {
        const std::string heading = this->fileName + '\n';
        Store().Write(this->fileName, Bytes(heading.begin(), heading.end()));
    } else {
        Append(this->fileName, labels);
    }
}

void FileLog::Add(const std::vector<std::string>& values) {
    if (values.empty()) engine::Log::Error("Can't add empty message!");
    else Append(fileName, values);
}

std::uint32_t IDUtility::Get() { return Get(1).front(); }

std::vector<std::uint32_t> IDUtility::Get(int count) {
    std::vector<std::uint32_t> ids;
    for (int i = 0; i < count; ++i) ids.push_back(counter->next++);
    // What is stored is the next free number: from 5, a batch of three gives 5, 6 and 7 and stores
    // 8. An empty batch writes nothing.
    if (!ids.empty()) Store().Write(idFile, engine::Sealed(engine::ToBinary(counter->next)));
    return ids;
}

// Ten digits hold the largest 32-bit number; 42 becomes 0000000042.
std::string IDUtility::GetString() { return fmt::format("{:010}", Get()); }

}
