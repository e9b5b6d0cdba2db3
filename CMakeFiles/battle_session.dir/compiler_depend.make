# Empty compiler generated dependencies file for battle_session.
# This may be replaced when dependencies are built.
