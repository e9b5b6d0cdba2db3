#include "story/boxes/Feelings.h"

#include <cmath>

#include "story/nodes/PictureNodes.h"
#include "story/nodes/StoryScene.h"

namespace story {
namespace {

struct Feeling {
  std::string_view bubble, face;
};
constexpr Feeling kFeelings[] = {
    {"anger", "angry"}, {"habijabi", "shy"}, {"intAndQuesMask", "startled"},
    {"love", "joy"},    {"music", "grin"},   {"speechless", "cool"},
    {"sweat", "shy"},   {"sweats", "shy"},   {"twoExclamationPoint", "startled"},
};
// How far a bubble stands beside the head, and how far it may be off, as shares of the stage's width.
constexpr float kBeside = 0.1f, kSlack = 0.06f;

// Returns the face that fits the bubble beside the head at `place`, or "" if there is none.
std::string_view findFeeling(const StoryScene& scene, Vec2 place) {
  const float width = scene.getRenderNode()->getWidth();
  for (const auto& [id, node] : scene.getNodes()) {
    const std::string_view clip = node->getConfig()["resource"][0].text();
    const size_t end = clip.find("_biaoqingfuhao");
    if (end == clip.npos || !node->getRenderNode() || !node->getRenderNode()->isVisible()) continue;
    const float side = toFloat(node->getConfig()["scaleX"], 1);
    if (std::abs(node->getDestination().x - side * kBeside * width - place.x) > kSlack * width) continue;
    for (const Feeling& feeling : kFeelings)
      if (feeling.bubble == clip.substr(0, end)) return feeling.face;
  }
  return {};
}

}  // namespace

void showFeelings(const StoryScene& scene) {
  for (const auto& [id, node] : scene.getNodes())
    if (auto* portrait = dynamic_cast<PortraitNode*>(node.get()))
      portrait->setFace(findFeeling(scene, portrait->getDestination()));
}

}  // namespace story
