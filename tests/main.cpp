#define DOCTEST_CONFIG_IMPLEMENT_WITH_MAIN
#include <doctest/doctest.h>

#include <cstdlib>

#include "engine/maths/random.h"
#include "engine/time/date_time.h"

namespace {

// Each test begins on the same phone, whichever machine it runs on, when, and after which others: it speaks English, it is noon
// of 1 March 2026, and chance gives the same numbers.
class SamePhone : public doctest::IReporter {
public:
    explicit SamePhone(const doctest::ContextOptions&) { setenv("SDL_PREFERRED_LOCALES", "en", true); }

    void test_case_start(const doctest::TestCaseData&) override { Begin(); }
    void test_case_reenter(const doctest::TestCaseData&) override { Begin(); }

    void report_query(const doctest::QueryData&) override {}
    void test_run_start() override {}
    void test_run_end(const doctest::TestRunStats&) override {}
    void test_case_end(const doctest::CurrentTestCaseStats&) override {}
    void test_case_exception(const doctest::TestCaseException&) override {}
    void subcase_start(const doctest::SubcaseSignature&) override {}
    void subcase_end() override {}
    void log_assert(const doctest::AssertData&) override {}
    void log_message(const doctest::MessageData&) override {}
    void test_case_skipped(const doctest::TestCaseData&) override {}

private:
    static void Begin() {
        engine::Calendar::SetNow(engine::MakeDateTime(std::chrono::year(2026) / 3 / 1, std::chrono::hours(12)));
        engine::Random::SetSeed(1);
    }
};

}

REGISTER_LISTENER("same phone", 1, SamePhone);
