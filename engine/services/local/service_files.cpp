#include "engine/services/local/service_files.h"

#include <algorithm>

#include "engine/storage/file_store.h"
#include "engine/time/date_time.h"

namespace engine {

namespace {

const std::filesystem::path folder = "Services";

FileStore& Store() {
    static FileStore& store = FileStore::Make("Services");
    return store;
}

}

std::string ServiceFiles::Read(const std::string& name) {
    const Bytes content = Store().Read(folder / name).value_or(Bytes());
    return {content.begin(), content.end()};
}

void ServiceFiles::Write(const std::string& name, std::string_view text) {
    Store().Write(folder / name, Bytes(text.begin(), text.end()));
}

LineFile::LineFile(std::string name, std::size_t longest)
    : name(std::move(name)), longest(longest), text(ServiceFiles::Read(this->name)) {}

// With a limit of 1000, a text of 1001 is cut after the first line break from position 251 on, so
// whole lines remain.
void LineFile::Add(std::string_view line) {
    const std::lock_guard lock(mutex);
    const std::size_t start = text.size();
    text += ToText(Calendar::now()) + ' ';
    text += line;
    std::replace(text.begin() + static_cast<std::ptrdiff_t>(start), text.end(), '\n', ' ');
    text += '\n';
    // A quarter goes at once, so that this doesn't happen with every line.
    if (text.size() > longest) text.erase(0, text.find('\n', text.size() - longest * 3 / 4) + 1);
    ServiceFiles::Write(name, text);
}

}
