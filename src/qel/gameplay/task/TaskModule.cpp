/*
 * Registers the tasks with the module system: one shared TaskSystem, its service class and the
 * views for the task list and the reward box.
 */
#include "qel/gameplay/task/controller/TaskSystem.h"
#include "qel/gameplay/task/view/TaskBoxMediator.h"
#include "qel/gameplay/task/view/TaskMediator.h"
#include "vosk/ModuleRecord.h"

// The link "Task_System" belongs to taskView, the entry just before it.
extern const ModuleRecord kTaskModule = module("task")
                                            .singletons<TaskSystem>()
                                            .classes<TaskService>()
                                            .view<TaskBoxMediator>("TaskBoxView", "asset/ui/RewardBox.csb")
                                            .view<TaskMediator>("taskView", "asset/ui/task.csb")
                                            .linked("Task_System");
