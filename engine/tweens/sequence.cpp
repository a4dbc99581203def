/*
 * Plays several tween runs as one: the sequence's progress becomes a moment, and each part that
 * isn't done is sent to its own time at that moment. Then, Join and At differ only in the start
 * that they hand to Add, and the first two depend on what was added before them.
 */
#include "engine/tweens/sequence.h"

namespace engine {

namespace {

class SequenceRun final : public TweenRun {
public:
    struct Part {
        std::shared_ptr<TweenRun> run;
        double start;
    };

    // The sequence lasts until its latest end: a part of 0.2 s at 0 and one of 0.3 s at 0.2 make
    // 0.5 s. A part that ends sooner doesn't shorten it.
    void Add(std::shared_ptr<TweenRun> run, double start) {
        run->isInSequence = true;
        duration = std::max(duration, start + run->Length());
        lastStart = start;
        parts.push_back({std::move(run), start});
    }

    double lastStart = 0;

protected:
    void Begin() override {}

    void Show(int loop, double progress) override {
        const bool swings = loopKind == LoopKind::BackAndForth;
        if (loop != lastLoop) {
            const bool wasBackwards = swings && lastLoop % 2 == 1;
            // The loop that was left is first brought to its end, which lies at 0 if it ran
            // backwards.
            MoveTo(wasBackwards ? 0 : duration);
            if (!swings) MoveTo(-1);  // before the first part, so that it begins anew
            lastLoop = loop;
        }
        // When it swings, odd loops run backwards: a quarter into loop 1 of a 2 s sequence is the
        // moment 1.5.
        MoveTo((swings && loop % 2 == 1 ? 1 - progress : progress) * duration);
    }

    void End() override {
        TweenRun::End();
        for (const Part& part : parts) part.run->isOver = true;
    }

private:
    void MoveTo(double moment) {
        const auto place = [&](const Part& part) {
            if (part.run->IsDone()) return;
            part.run->isMuted = isMuted;
            part.run->GoTo(moment - part.start);
        };
        // Going back, the parts are placed in reverse, so where two share a target, the one added
        // first has the last word.
        if (moment >= lastMoment) std::for_each(parts.begin(), parts.end(), place);
        else std::for_each(parts.rbegin(), parts.rend(), place);
        lastMoment = moment;
    }

    RecycledVector<Part> parts;
    int lastLoop = 0;
    double lastMoment = 0;
};

SequenceRun& Of(const std::shared_ptr<TweenRun>& run) { return static_cast<SequenceRun&>(*run); }

}

Sequence::Sequence() : Tween(MakeRecycled<SequenceRun>()) {}

Sequence& Sequence::Then(const Tween& tween) {
    Of(run).Add(tween.run, run->duration);
    return *this;
}

Sequence& Sequence::Join(const Tween& tween) {
    Of(run).Add(tween.run, Of(run).lastStart);
    return *this;
}

Sequence& Sequence::At(float seconds, const Tween& tween) {
    Of(run).Add(tween.run, seconds);
    return *this;
}

Sequence& Sequence::ThenCall(std::function<void()> call) {
    // The call counts as the last part, so a Join after it starts together with it.
    return Then(TweenNothing(nullptr, 0).OnComplete(std::move(call)));
}

}
