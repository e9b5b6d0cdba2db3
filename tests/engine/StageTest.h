#pragma once

#include <gtest/gtest.h>

#include "engine/stage/Stage.h"

// Has an open stage without a display, and an empty scene on it.
class StageTest : public testing::Test {
 protected:
  StageTest() {
    Stage::open({.back = StageBack::kNone});
    scene = make<Node>();
    scene->setName("scene");
    Stage::replaceScene(scene);
    Stage::step(0);
  }
  ~StageTest() override { Stage::close(); }

  Ref<Node> add(Vec2 position, Size size, Node* parent = nullptr) {
    Ref<Node> node = make<Node>();
    node->setPosition(position);
    node->setContentSize(size);
    (parent ? parent : scene.get())->addChild(node);
    return node;
  }

  Ref<Node> scene;
};
