# The rewards for opening the game on several days in a row.
daily 1 coin=50
daily 2 hint=1
daily 3 coin=100 energy=20
daily 4 scanner=1 flashlight=1
daily 5 coin=200 unlimitedEnergy=1

# The rewards for coming back after at least this number of days.
return 3 coin=100 energy=30
return 7 coin=200 hint=2 energy=50
return 21 coin=400 hint=3 unlimitedEnergy=2
