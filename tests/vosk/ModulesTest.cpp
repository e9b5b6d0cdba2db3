#include <gmock/gmock.h>

#include "foundation/EventDispatcher.h"
#include "vosk/GameContext.h"
#include "vosk/Mediator.h"
#include "vosk/ModuleCheck.h"

namespace {

struct Baker : Actor {};
struct EarlyBird : Actor {
  Inject<Baker> baker{this};
};
struct Sleeper : Actor {
  void startAfterLogin() override {}
};

std::string complaintAbout(const ModuleRecord& first, const ModuleRecord& second) {
  const ModuleRecord* records[] = {&first, &second, nullptr};
  try {
    checkModules(records);
  } catch (const std::logic_error& error) {
    return error.what();
  }
  return {};
}

}  // namespace

TEST(Modules, ThatDoNotFitTogetherStopTheStart) {
  const ModuleRecord bakery = module("bakery").singletons<Baker>().view<Mediator>("ovenView");
  const std::pair<ModuleRecord, const char*> cases[] = {
      {module("inn").singletons<Sleeper>().startsAfterLogin<Sleeper>(), ""},
      {module("inn").view<Mediator>("ovenView"), R"("ovenView" is brought twice, by the modules "bakery" and "inn")"},
      {module("inn").started<Baker>(), R"("Baker" is brought twice, by the modules "bakery" and "inn")"},
      {module("inn").singletons<Sleeper>(),
       R"x(nobody calls Sleeper::startAfterLogin; add .startsAfterLogin<Sleeper>(...) to the module "inn")x"},
      {module("inn").startsAfterLogin<Sleeper>(),
       "a module names Sleeper, but none brings it; add it to .singletons<>()"},
  };
  for (const auto& [inn, complaint] : cases) EXPECT_EQ(complaintAbout(bakery, inn), complaint);
}

TEST(Modules, AStartedSystemMayUseOneOfALaterModule) {
  const ModuleRecord early = module("early").started<EarlyBird>(), late = module("late").singletons<Baker>();
  const ModuleRecord* records[] = {&early, &late, nullptr};
  auto injector = make<Injector>();
  auto context = make<GameContext>(injector.get(), make<EventDispatcher>().get());
  context->initModuleConfigs(records);
  context->loadModuleByName("gameplay");
  EXPECT_TRUE(injector->getInstance<EarlyBird>()->baker);
  injector->dispose();
}
