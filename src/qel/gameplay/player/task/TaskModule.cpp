#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/gameplay/player/task/controller/TaskSystem.h"
#include "qel/gameplay/player/task/view/TaskBoxMediator.h"
#include "qel/gameplay/player/task/view/TaskMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kTaskModule = module("task")
                                            .started<TaskSystem>()
                                            .playerParts<TaskSystem>({"player.taskCenter", "player.takenTaskBoxes"})
                                            .loginParts<TaskSystem>({"extra.canDrawTask"})
                                            .deletedParts<TaskSystem>({"player.taskCenter"})
                                            .resets<TaskSystem>({ResetId::kDailyTaskActivity})
                                            .classes<TaskService>()
                                            .view<TaskBoxMediator>("TaskBoxView", "asset/ui/RewardBox.csb")
                                            .view<TaskMediator>("taskView", "asset/ui/task.csb")
                                            .linked("Task_System");
