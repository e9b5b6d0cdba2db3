// Measures the frame that first shows a place, the backdrop of a battle, in processor time. It shows a coarse picture.
// The sharp one isn't measured, since another thread draws it.
//   build/bin/bench_places
#include <cstdio>
#include <string>

#include "bench/ThreadTime.h"
#include "engine/nodes/Image.h"
#include "engine/stage/Stage.h"

namespace {

double measureEntering(const std::string& place) {
  double start = threadMs();
  auto picture = make<Image>("asset/scene/battles/battle_scene_" + place + ".jpg");
  picture->setPosition(568, 214);
  Stage::replaceScene(picture);
  Stage::step(0);
  return threadMs() - start;
}

}  // namespace

int main() {
  Stage::open({.back = StageBack::kMemory});
  for (const char* place : {"campus", "gate", "square", "street", "basketballcourt", "tianqiao", "dusk", "subway",
                            "netbar", "roof", "hefeng", "feixu", "jingjichang"})
    std::printf("%6.1f ms  %s\n", measureEntering(place), place);
  Stage::close();
}
