# Empty dependencies file for game_server.
# This may be replaced when dependencies are built.
