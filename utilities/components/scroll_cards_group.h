#pragma once

#include "utilities/components/scroll_elements_list.h"

namespace utilities::components {

// A stack of cards, the current one in front and its neighbours peeking out, that opens into a list. It stands on a
// scroll view whose content has its pivot, and its place, at the left edge of the view; at the lower one if the list
// runs upwards. Places in the stack count from there.
//
//     <ScrollCardsGroup cellSize="620 860" spacing="40 0" offsetCenter="480 0" offsetSubCards="140 0"/>
class ScrollCardsGroup final : public engine::Component {
public:
    bool IsOpened() const { return isOpened; }
    int CurrentId() const { return currentId; }

    void Open();
    void Close();
    void ChangeCurrent(int value);  // shows when it next moves or is updated
    // Every card in its place at once, also those that have come since.
    void ForceUpdate() { ForceUpdate(currentId); }
    void ForceUpdate(int current);
    void RecalculateContentSize();
    void RecalculateContentLocalPosition();

    struct Neighbours {
        int leftId;
        int rightId;  // outside the list if there is none
    };
    Neighbours GetCardIds(int max) const;

    static void Describe(engine::Fields<ScrollCardsGroup>& fields);
    void OnCreated() override { Scroll().dragBegan.Add(this, &ScrollCardsGroup::LeaveContentToFinger); }
    void OnEnabled() override;

private:
    struct Place {
        engine::Vec2 position;
        engine::Vec3 scale;
    };

    engine::ScrollView& Scroll() const;
    engine::Rectangle& Content() const { return *Scroll().Content(); }
    int CardCount() const { return static_cast<int>(cards.size()); }
    int Axis() const { return orientation == Orientation::Horizontal ? 0 : 1; }
    float Step() const { return cellSize[Axis()] + spacing[Axis()]; }  // from card to card in the list

    Place PlaceOf(int card) const;
    engine::Vec2 ContentPlace() const;
    void FindCards();
    void Arrange(float seconds);
    void OrderDrawing();
    void LeaveContentToFinger() { engine::Tweens::Kill(Content()); }

    bool isOpened = false;
    int currentId = 0;
    engine::Vec2 cellSize{0};
    engine::Vec2 spacing{0};
    Orientation orientation = Orientation::Horizontal;
    bool ignoreTimeScale = true;
    float durationOpen = 0.3f;  // seconds
    float durationClose = 0.2f;
    engine::Vec3 scaleMain{1};
    engine::Vec3 scaleSub{0.8f};  // of the neighbours in the stack; the cards behind have half of it
    engine::Vec2 offsetCenter{0};
    engine::Vec2 offsetSubCards{0};

    std::optional<engine::Vec2> contentRest;
    std::vector<engine::Ref<engine::Object>> cards;  // in the order of the list; the children stand in that of drawing
};

}
