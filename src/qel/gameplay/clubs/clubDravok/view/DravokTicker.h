#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"

class ClubDravokSystem;
struct DravokAnnouncement;

// Announces the lucky finds of the club's members. It sends a request every three seconds. The first answer brings up
// to three lines, each later one at most one.
class DravokTicker : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;

 protected:
  void userInject() override;

 private:
  void refreshAnnounceView();
  void addLine(const DravokAnnouncement& entry);

  Inject<ClubDravokSystem> _system{this};
  // How many announcements of the list have been shown or skipped; std::nullopt before the first answer.
  std::optional<size_t> _shown;
};
