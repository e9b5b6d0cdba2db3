#include "foundation/dunmar/TaskBuilder.h"

#include <stdexcept>

namespace dunmar {

namespace {

Ref<AssetLoader>& loader() {
  static Ref<AssetLoader> instance;
  return instance;
}

}  // namespace

void setAssetLoader(const Ref<AssetLoader>& newLoader) { loader() = newLoader; }

Ref<ParallelTask> TaskBuilder::buildParalelTask(const BuildFunction& build) {
  auto root = make<ParallelTask>();
  TaskBuilder().build(root, build);
  return root;
}

Ref<SequencialTask> TaskBuilder::buildSequencialTask(const BuildFunction& build) {
  auto root = make<SequencialTask>();
  TaskBuilder().build(root, build);
  return root;
}

void TaskBuilder::build(const Ref<CompositeTask>& root, const BuildFunction& build) {
  _open = {root};
  build(*this);
  if (_open.size() != 1 || !(_open[0] == root)) throw std::logic_error("unbalanced SEQUENCE/PARALLEL and END");
}

void TaskBuilder::open(const Ref<CompositeTask>& group, std::optional<double> limitMs) {
  group->setTimeLimitation(limitMs);
  _open.push_back(group);
}

void TaskBuilder::SEQUENCE(std::optional<double> limitMs) { open(make<SequencialTask>(), limitMs); }
void TaskBuilder::PARALLEL(std::optional<double> limitMs) { open(make<ParallelTask>(), limitMs); }

void TaskBuilder::END() {
  if (_open.empty()) return;
  Ref<CompositeTask> closed = std::move(_open.back());
  _open.pop_back();
  if (!_open.empty()) _open.back()->addTask(closed->calcTotalWeight(), closed);
}

void TaskBuilder::ADD_TASK(double weight, const Ref<Task>& task) {
  if (_open.empty()) throw std::logic_error("No SEQUENCE/PARALLEL");
  _open.back()->addTask(weight, task);
}

void TaskBuilder::DO_ACTION(Callback<void()> action, double weight) {
  ADD_TASK(weight, make<CustomTask>([action](CustomTask*) {
             action();
             return TaskResult::done();
           }));
}

void TaskBuilder::ADD_IMAGE(const std::string& file, double weight) {
  ADD_TASK(weight, make<CustomTask>([file](CustomTask* task) {
             if (!loader() || loader()->addImage(loader()->identifyLanguageFile(file))) return TaskResult::done();
             task->reportError("addImage failed, file: " + file, kWarning);
             return TaskResult::pending();
           }));
}

void TaskBuilder::ADD_IMAGE_ASYNC(const std::string& file, double weight) {
  ADD_TASK(weight, make<CustomTask>([file](CustomTask* task) {
             if (!loader()) return TaskResult::done();
             const std::string variant = loader()->identifyLanguageFile(file);
             loader()->addImageAsync(variant, [file, task = Ref<Task>(task)](bool isLoaded) {
               if (isLoaded)
                 task->finish();
               else
                 task->reportError("addImageAsync failed, file: " + file, kWarning);
             });
             return TaskResult::pending();
           }));
}

void TaskBuilder::ADD_SPRITEFRAMES(const std::string& file, double weight) {
  std::string variant = loader() ? loader()->identifyLanguageFile(file) : file;
  DO_ACTION(
      [variant] {
        if (loader()) loader()->addSpriteFrames(variant);
      },
      weight);
}

void TaskBuilder::ADD_MCLIB(const std::string& file, double weight) {
  DO_ACTION(
      [file] {
        if (loader()) loader()->addMovieClipLibrary(file);
      },
      weight);
}

}  // namespace dunmar
