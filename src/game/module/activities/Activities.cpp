// The windows of activities stand in two lists, so that each can grow by itself.
void registActivityList();
void registActivityGames();

void registActivities() {
  registActivityList();
  registActivityGames();
}
