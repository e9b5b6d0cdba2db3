#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/Track.h"
#include "foundation/Ref.h"

struct SkeletonBone {
  std::string name;
  int parent = -1;
  Pose rest;
  // Drawn with this point of the picture on the joint.
  std::string picture;
  Vec2 pivot{0.5f, 0.5f};
  // An effect: seen only from its first key on, in the animations that have one.
  bool isEffect = false;
};

struct SkeletonAnimation {
  struct BoneTrack {
    int bone;
    Track track;  // as changes of the bone's rest pose
  };
  struct Event {
    int frame;
    std::string name, text;
  };

  std::string name;
  int frames = 1;
  std::vector<BoneTrack> tracks;
  std::vector<Event> events;
};

// A figure as its file describes it, shared by all that look like it.
class SkeletonData : public Object {
 public:
  struct SkinPicture {
    std::string skin;
    int bone;
    std::string picture;
  };

  // Also by a longer name: "skill5_2" is "skill5" where the file has no own one, and "-" is left out.
  const SkeletonAnimation* findAnimation(std::string_view name) const;

  float framesPerSecond = 30;
  std::vector<SkeletonBone> bones;  // parents first
  std::vector<int> drawingOrder;
  std::vector<SkeletonAnimation> animations;
  std::vector<SkinPicture> skins;
};

// Figures, each file parsed once.
namespace SkeletonFiles {

// "asset/anim/H026.skel"; nothing when there is no such file, or a broken one, which is reported once.
Ref<SkeletonData> find(std::string_view path);
// The figure of all models without a file.
Ref<SkeletonData> getStandIn();
void forgetAll();

}  // namespace SkeletonFiles
