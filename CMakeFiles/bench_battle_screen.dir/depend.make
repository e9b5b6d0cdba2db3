# Empty dependencies file for bench_battle_screen.
# This may be replaced when dependencies are built.
