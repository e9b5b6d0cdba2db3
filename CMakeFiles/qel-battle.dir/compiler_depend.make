# Empty compiler generated dependencies file for qel-battle.
# This may be replaced when dependencies are built.
