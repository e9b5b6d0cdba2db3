#include "tests/EveryTest.h"

#include <gtest/gtest.h>

#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Log.h"
#include "foundation/TimeUtil.h"
#include "foundation/Traceback.h"

namespace {

struct ExpectedError {
  std::string part;
  bool isDue;
};

// Errors may also come from the threads that draw pictures.
std::mutex gErrorsMutex;
std::vector<ExpectedError> gExpectedErrors;
std::set<std::string> gToldErrors;

void judgeError(std::string_view line) {
  std::lock_guard lock(gErrorsMutex);
  bool isExpected = false;
  for (ExpectedError& expected : gExpectedErrors) {
    if (line.find(expected.part) == line.npos) continue;
    expected.isDue = false;
    isExpected = true;
  }
  if (!isExpected && gToldErrors.emplace(line).second)
    ADD_FAILURE() << "an error in the log (`expectError` takes one that should come):\n" << line;
}

class EveryTest : public testing::EmptyTestEventListener {
  void OnTestProgramStart(const testing::UnitTest&) override { describeThrowsByLine(true); }

  void OnTestStart(const testing::TestInfo&) override {
    Clock::pinWall(kTestsBeginAt);
    TimeUtil::setServerOffset(TimeUtil::kUsualOffset);
    // The trap reports an error only once. A new handler makes it forget which ones it has reported, so that this test
    // hears of all of its errors.
    setTrapHandler({});
    setErrorWatcher(judgeError);
  }

  void OnTestEnd(const testing::TestInfo&) override {
    std::lock_guard lock(gErrorsMutex);
    for (const ExpectedError& expected : gExpectedErrors)
      if (expected.isDue) ADD_FAILURE() << "no error in the log says \"" << expected.part << "\"";
    gExpectedErrors.clear();
    gToldErrors.clear();
  }
};

const bool kIsListening = (testing::UnitTest::GetInstance()->listeners().Append(new EveryTest), true);

}  // namespace

void expectError(std::string_view part) {
  std::lock_guard lock(gErrorsMutex);
  gExpectedErrors.push_back({std::string(part), true});
}

void allowErrors(std::string_view part) {
  std::lock_guard lock(gErrorsMutex);
  gExpectedErrors.push_back({std::string(part), false});
}
