# Empty dependencies file for bench_battle.
# This may be replaced when dependencies are built.
