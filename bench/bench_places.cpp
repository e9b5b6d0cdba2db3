// What the frame costs that first shows a place, in processor time. The sharp picture follows from another thread.
//   build/bin/bench_places
#include <cstdio>
#include <ctime>
#include <string>

#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"

namespace {

double frameThreadMs() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return time.tv_sec * 1000.0 + time.tv_nsec / 1e6;
}

double measureEntering(const std::string& place) {
  double start = frameThreadMs();
  auto picture = make<Image>("asset/scene/battles/battle_scene_" + place + ".jpg");
  picture->setPosition(568, 214);
  Stage::replaceScene(picture);
  Stage::step(0);
  return frameThreadMs() - start;
}

}  // namespace

int main() {
  Stage::open({.back = StageBack::kMemory});
  for (const char* place : {"campus", "gate", "square", "street", "basketballcourt", "tianqiao", "dusk", "subway",
                            "netbar", "roof", "hefeng", "feixu", "jingjichang"})
    std::printf("%6.1f ms  %s\n", measureEntering(place), place);
  Stage::close();
}
