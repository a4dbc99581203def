#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace framework {

// A value that belongs to one scene context, for lists that keep one for each.
template<class T>
struct ContextLink {
    std::string contextKey;
    T context;

    friend bool operator==(const ContextLink& a, const ContextLink& b) { return a.contextKey == b.contextKey; }
};

// The first one of this context, or null. Its place is `found - links.data()`.
template<class TLink>
const TLink* TryGetContext(const std::vector<TLink>& links, std::string_view contextKey) {
    const auto found = std::find_if(links.begin(), links.end(), [&](const TLink& link) { return link.contextKey == contextKey; });
    return found == links.end() ? nullptr : &*found;
}

}
