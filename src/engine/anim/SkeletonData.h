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
  // The picture, and the point of it that lies on the joint, as fractions of its size.
  std::string picture;
  Vec2 pivot{0.5f, 0.5f};
  // An effect is seen only in animations that have a key for it, from the first key on.
  bool isEffect = false;
};

struct SkeletonAnimation {
  struct BoneTrack {
    int bone;
    Track track;  // changes to the bone's rest pose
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

  // Returns null if there is no such animation. If the file has no "skill5_2", that name finds "skill5". A "-" at the
  // beginning of a name is ignored.
  const SkeletonAnimation* findAnimation(std::string_view name) const;

  float framesPerSecond = 30;
  std::vector<SkeletonBone> bones;  // parents first
  std::vector<int> drawingOrder;
  std::vector<SkeletonAnimation> animations;
  std::vector<SkinPicture> skins;
};

// The figures of all models. Each file is parsed once.
namespace SkeletonFiles {

// Returns the figure for a path such as "asset/anim/H026.skel". Null if there is no such file, or if it is broken,
// which is logged once.
Ref<SkeletonData> find(std::string_view path);
// Returns the figure that all models without a file share.
Ref<SkeletonData> getStandIn();
void forgetAll();

}  // namespace SkeletonFiles
