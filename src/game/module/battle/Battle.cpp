// The battle has no views of its own yet.
void registBattle() {}
