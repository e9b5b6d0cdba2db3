#pragma once

#include "foundation/dunmar/CompositeTask.h"
#include "foundation/dunmar/CustomTask.h"

namespace dunmar {

// What the preload words ask of the layer that draws. Without a loader they do nothing.
class AssetLoader : public Object {
 public:
  // The file's variant for the language in force.
  virtual std::string identifyLanguageFile(const std::string& file) = 0;
  virtual bool addImage(const std::string& file) = 0;
  virtual void addImageAsync(const std::string& file, Callback<void(bool isLoaded)> done) = 0;
  virtual void addSpriteFrames(const std::string& file) = 0;
  virtual void addMovieClipLibrary(const std::string& file) = 0;
};
void setAssetLoader(const Ref<AssetLoader>& loader);

// Writes a task tree as it will run:
//
//   auto task = TaskBuilder::buildParalelTask([&](TaskBuilder& b) {
//     b.ADD_IMAGE("asset/ui/shop/bg.png");
//     b.SEQUENCE(30);
//     b.DO_ACTION([&] { loadGoods(); });
//     b.END();
//   });
class TaskBuilder {
 public:
  using BuildFunction = Callback<void(TaskBuilder&)>;

  // Throws when a group is left open or the root was closed.
  static Ref<ParallelTask> buildParalelTask(const BuildFunction& build);
  static Ref<SequencialTask> buildSequencialTask(const BuildFunction& build);

  // A group, up to its END; it may spend that many milliseconds a frame on starting tasks.
  void SEQUENCE(std::optional<double> limitMs = {});
  void PARALLEL(std::optional<double> limitMs = {});
  // The closed group weighs as much as its members together.
  void END();

  void ADD_TASK(double weight, const Ref<Task>& task);
  void DO_ACTION(Callback<void()> action, double weight = 1);
  // A picture that can't be loaded is a warning; the rest goes on.
  void ADD_IMAGE(const std::string& file, double weight = 1);
  void ADD_IMAGE_ASYNC(const std::string& file, double weight = 1);
  void ADD_SPRITEFRAMES(const std::string& file, double weight = 1);
  void ADD_MCLIB(const std::string& file, double weight = 1);

 private:
  void build(const Ref<CompositeTask>& root, const BuildFunction& build);
  void open(const Ref<CompositeTask>& group, std::optional<double> limitMs);

  std::vector<Ref<CompositeTask>> _open;
};

}  // namespace dunmar
