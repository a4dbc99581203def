#pragma once

#include <string>

#include "engine/data/bound_operations.h"
#include "engine/events/event.h"
#include "engine/objects/component_type.h"

namespace game::older {

// Tokens that pay for a reward in place of a film. Nothing gives or takes any yet.
class VarloADSTokens {
public:
    static int tokenCount();
    inline static engine::Event<int> onCountChanged;  // the new count
};

// Shows how many there are.
class TokensCount : public engine::Component {
public:
    void OnEnabled() override;
    virtual void UpdateCount(int count) = 0;
};

class TokensCountEvent : public TokensCount {
public:
    static void Describe(engine::Fields<TokensCountEvent>& fields);
    void UpdateCount(int count) override { changed(count); }

    engine::AuthoredEvent<int> changed;
};

class TokensCountTextMP : public TokensCount {
public:
    static void Describe(engine::Fields<TokensCountTextMP>&) {}
    void UpdateCount(int count) override;

protected:
    virtual std::string ConvertToText(int count) const;
};

class TokensCountTextMPPrefix : public TokensCountTextMP {
public:
    static void Describe(engine::Fields<TokensCountTextMPPrefix>& fields);

protected:
    std::string ConvertToText(int count) const override { return _prefix + TokensCountTextMP::ConvertToText(count); }

private:
    std::string _prefix;
};

}
