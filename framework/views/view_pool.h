#pragma once

#include <algorithm>
#include <concepts>
#include <iterator>
#include <typeindex>
#include <vector>

#include "framework/views/view.h"

namespace framework {

// Views as what they all are, and back: one of another class leaves an empty place.
template<std::derived_from<View> T>
std::vector<engine::Ref<View>> AsBaseView(const std::vector<engine::Ref<T>>& views) { return {views.begin(), views.end()}; }
template<std::derived_from<View> T>
std::vector<engine::Ref<T>> AsTargetView(const std::vector<engine::Ref<View>>& views) {
    std::vector<engine::Ref<T>> targets;
    std::ranges::transform(views, std::back_inserter(targets), [](const auto& view) { return dynamic_cast<T*>(view.Get()); });
    return targets;
}

template<class T = void>
class ViewPool;

// A group of authored views of one class, whichever it is.
template<>
class ViewPool<void> : public View {
public:
    virtual std::type_index GetTypeView() const = 0;
    virtual std::vector<engine::Ref<View>> AllViews() const = 0;
    // A view of another class leaves an empty place.
    virtual void SetAllViews(const std::vector<engine::Ref<View>>& all) = 0;
};

// Authored views of one class, by index:
//
//     class FlowerPool final : public ViewPool<Flower>, public virtual IDependency {};
//     <FlowerPool views="Rose, Tulip, Daisy"/>
template<class T>
class ViewPool : public ViewPool<> {
public:
    int Length() const { return static_cast<int>(views.size()); }
    T& operator[](int index) const { return *views.at(index); }

    // Loops read the place that they have come to, also when SetViews has brought others meanwhile.
    class Walk {
    public:
        explicit Walk(const ViewPool& pool) : pool(pool) {}
        engine::Ref<T> operator*() const { return pool.views[place]; }
        Walk& operator++() {
            ++place;
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return place >= pool.views.size(); }

    private:
        const ViewPool& pool;
        std::size_t place = 0;
    };
    Walk begin() const { return Walk(*this); }
    std::default_sentinel_t end() const { return {}; }

    void SetViews(std::vector<engine::Ref<T>> newViews) { views = std::move(newViews); }

    std::type_index GetTypeView() const final { return typeid(T); }
    std::vector<engine::Ref<View>> AllViews() const final { return AsBaseView(views); }
    void SetAllViews(const std::vector<engine::Ref<View>>& all) final { views = AsTargetView<T>(all); }

    static void Describe(engine::Fields<ViewPool>& fields) { fields("views", &ViewPool::views); }

private:
    std::vector<engine::Ref<T>> views;
};

// The same for pools that other scenes use.
template<class T = void>
using ViewPoolGlobal = ViewPool<T>;

}
