void registWorld() {}
