#pragma once

#include <memory>
#include <vector>

namespace engine {

class Object;

// Objects in order. Copies share the list until it changes, so a walk over a copy goes on as it began:
// it meets what has died meanwhile, and not what is new.
class ObjectList {
public:
    Object* const* begin() const { return objects ? objects->data() : nullptr; }
    Object* const* end() const { return begin() + size(); }
    std::size_t size() const { return objects ? objects->size() : 0; }
    bool empty() const { return size() == 0; }
    Object* operator[](std::size_t index) const { return (*objects)[index]; }
    Object* back() const { return objects->back(); }

    std::vector<Object*>& Edit() {
        if (!objects) objects = std::make_shared<std::vector<Object*>>();
        else if (objects.use_count() > 1) objects = std::make_shared<std::vector<Object*>>(*objects);
        return *objects;
    }

private:
    std::shared_ptr<std::vector<Object*>> objects;
};

}
