/*
 * Checks when reference-counted objects are disposed: by hand, by their last reference or along
 * with an owner. Each lamp counts its disposals in a variable of the test.
 */
#include <gtest/gtest.h>

#include "foundation/DisposableObject.h"

namespace {

struct Lamp : DisposableObject {
  explicit Lamp(int& disposed) : _disposed(disposed) {}

 protected:
  void onDispose() override { ++_disposed; }

 private:
  int& _disposed;
};

}  // namespace

TEST(DisposableObject, IsDisposedOnceByTheLastReferenceOrByHand) {
  int disposed = 0;
  Ref<Lamp> lamp = make<Lamp>(disposed);
  WeakRef<Lamp> watcher = lamp;
  lamp->dispose();
  EXPECT_EQ(disposed, 1);
  // The weak reference is empty although `lamp` still holds the object.
  EXPECT_TRUE(watcher.empty());
  lamp = nullptr;
  EXPECT_EQ(disposed, 1);
}

TEST(DisposableObject, AnOwnerHoldsOneReferenceHoweverOftenItRetains) {
  int disposed = 0;
  auto owner = make<DisposableObject>();
  Ref<Lamp> lamp = make<Lamp>(disposed);
  for (int i = 0; i < 3; ++i) owner->retainObject(lamp.get());
  EXPECT_EQ(lamp->getRefCount(), 2);
  owner->releaseObject(lamp.get());
  owner->releaseObject(lamp.get());
  // One reference is the test's and one the owner's. Two releases don't outweigh three retains, so
  // the owner keeps its own.
  EXPECT_EQ(lamp->getRefCount(), 2);
  owner->dispose();
  EXPECT_EQ(lamp->getRefCount(), 1);
}

TEST(DisposableObject, AutoManagedObjectsGoWithTheirOwner) {
  int disposed = 0;
  auto owner = make<DisposableObject>();
  Lamp* lamp = owner->autoManageObject(make<Lamp>(disposed));
  EXPECT_EQ(owner->autoManageObject(Ref<Lamp>(lamp)), lamp);
  // Handing over the same lamp twice leaves a single reference, the owner's.
  EXPECT_EQ(lamp->getRefCount(), 1);
  owner->dispose();
  EXPECT_EQ(disposed, 1);
}
