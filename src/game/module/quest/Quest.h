// Quests of every day and of the story, their rewards, and what is told after the login.
#pragma once

void registQuest();
