#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class CollectFile;
class CollectFileHero;
class CollectionSystem;
class DevelopSystem;
class HeroLookups;

// The album's page with the files: a list on the left, and on the right the heroes of the chosen file and what it
// gives.
class CollectFilesPage : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void showList();
  void showFile(const CollectFile& file);
  void showHero(Node* cell, const CollectFileHero& recorded);
  void record(const CollectFileHero& recorded);
  void onRecorded(const Event& event);

  Inject<CollectionSystem> _collectionSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  size_t _chosen = 0;
};
