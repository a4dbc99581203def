/*
 * Hands objects their arguments once they exist, one by one or for a whole list.
 */
#pragma once

#include <memory>
#include <vector>

namespace framework {

// Takes what it needs after it was made.
template<class... Arguments>
class IConstruct {
public:
    virtual ~IConstruct() = default;
    virtual void Construct(Arguments... arguments) = 0;
};

template<class T, class... Arguments>
void Construct(const std::vector<std::shared_ptr<T>>& objects, const Arguments&... arguments) {
    // Passed on as const references, so no object can move them away from the next.
    for (const auto& object : objects) object->Construct(arguments...);
}

}
