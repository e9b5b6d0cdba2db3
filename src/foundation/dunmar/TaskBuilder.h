#pragma once

#include "foundation/dunmar/CompositeTask.h"
#include "foundation/dunmar/CustomTask.h"

namespace dunmar {

// Loads the files that `ADD_IMAGE` and the like name in a `TaskBuilder`. Without a loader these methods do nothing.
class AssetLoader : public Object {
 public:
  // Returns the name under which the file is loaded in the current language.
  virtual std::string identifyLanguageFile(const std::string& file) = 0;
  virtual bool addImage(const std::string& file) = 0;
  virtual void addImageAsync(const std::string& file, Callback<void(bool isLoaded)> done) = 0;
  virtual void addSpriteFrames(const std::string& file) = 0;
  virtual void addMovieClipLibrary(const std::string& file) = 0;
};
void setAssetLoader(const Ref<AssetLoader>& loader);

// Builds a tree of tasks. The code reads in the order in which the tasks run:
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

  // Throws if a group is left open, or if there is one `END` too many.
  static Ref<ParallelTask> buildParalelTask(const BuildFunction& build);
  static Ref<SequencialTask> buildSequencialTask(const BuildFunction& build);

  // Opens a group, which ends with `END`. It may spend `limitMs` milliseconds of a frame on starting its tasks.
  void SEQUENCE(std::optional<double> limitMs = {});
  void PARALLEL(std::optional<double> limitMs = {});
  // Closes a group. It weighs as much as its members together.
  void END();

  void ADD_TASK(double weight, const Ref<Task>& task);
  void DO_ACTION(Callback<void()> action, double weight = 1);
  // If the picture can't be loaded, this is a warning, and the other tasks go on.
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
