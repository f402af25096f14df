# The characters and the rooms of the story. Add a new mood at the end of its line, because the portraits are
# numbered in the order of the moods.

room lobby id=main-lobby
room garden id=front-garden
room jurassic id=jurassic-exhibit
room waterfall id=waterfall-garden
room egypt id=ancient-egypt
# The surroundings of the story's rooms: the park, the building itself, and three wings of the museum that the player never
# restores.
room grounds id=grounds
room house id=house
room cafe id=indoor-cafe
room rome id=ancient-rome
room geology id=geology

# Voru, the curator of the museum: quick, hopeful, with a dry sense of humour.
character voru id=57 figure=best-friend: Voru
    de: Voru
    es: Voru
    fr: Voru
  moods neutral happy surprised worried sad thinking moved surprised2 thinking2 worried2 happy2
  animations Clap Wave Think Excited Sweep Dig Wipe Dance PutDown Paint Rummage Saw Mend Note
  animations Point Pet Peer Tug Heave TalkGaze JoyHug JoySpin TalkClaws TalkFly
  animations TalkAfar TalkBend TalkChild TalkCount TalkDown TalkEar TalkFinger TalkHips TalkHush TalkSleep TalkThumb
  animations TalkUp TalkWatch TalkWhisper TalkWrite
  gestures calm TalkHip TalkLow TalkPlate
  gestures neutral TalkPlate TalkPresent TalkShrug TalkHip
  gestures happy TalkClasp TalkWide JoyFists TalkFists
  gestures surprised TalkBack TalkHead
  gestures worried TalkHead TalkPalms TalkElbow
  gestures thinking TalkChin TalkTemple TalkScratch
  gestures sad TalkSad TalkElbow
  gestures moved TalkHeart TalkGaze

# Barnaby, the caretaker: gloomy and devoted.
character barnaby id=2 figure=caretaker: Barnaby
    de: Barnaby
    es: Barnaby
    fr: Barnaby
  moods neutral happy surprised worried sad thinking moved labelled worried2
  animations Clap Think Sweep Dig Wipe Dance PutDown Paint Rummage Saw Mend Wave Unroll
  animations Point Pet Rub TalkGaze Duck
  animations TalkBend TalkCap TalkChild TalkChin TalkClasp TalkCount TalkDown TalkEar TalkFinger TalkFly TalkHip
  animations TalkHush TalkPresent TalkShoo TalkUp TalkWatch TalkWide TalkWrite
  gestures calm TalkPockets TalkLow TalkThumb
  gestures neutral TalkPockets TalkShrug TalkPlate
  gestures happy TalkHips TalkFists JoyLapels
  gestures surprised TalkBack TalkHead
  gestures worried TalkHead TalkPalms
  gestures thinking TalkScratch TalkPockets
  gestures sad TalkSad TalkHeart
  gestures moved TalkHeart TalkMoved

# Juniper, the gardener, who talks to plants.
character juniper id=3 figure=gardener: Juniper
    de: Juniper
    es: Juniper
    fr: Juniper
  moods neutral happy surprised worried sad thinking moved
  animations Clap JoyHat JoyHop JoySteps Dig WaterPlants Dance PutDown Paint Rummage Saw Mend Wave Crank
  animations Point Pet TalkBend TalkGaze
  animations TalkAfar TalkDown TalkFinger TalkFists TalkFly TalkHip TalkHush TalkShoo TalkShrug TalkThumb TalkWrite
  gestures calm TalkHips TalkLow TalkPlate
  gestures neutral TalkHips TalkWhisper TalkBend TalkPresent
  gestures happy TalkWide JoyKiss TalkClasp
  gestures surprised TalkBack TalkHead
  gestures worried TalkHead TalkWhisper
  gestures thinking TalkChin TalkScratch
  gestures sad TalkSad TalkHeart

# Dr. Okoro, the scholar: absent-minded and easily thrilled.
character okoro id=4 figure=professor: Dr. Okoro
    de: Dr. Okoro
    es: Dr. Okoro
    fr: Dr Okoro
  moods neutral happy surprised worried sad thinking moved surprised2 thinking2
  animations Clap Think JoyGlasses JoyHop Dig Wipe Dance PutDown Paint Rummage Saw Mend Wave
  animations Point Pet TalkBend TalkGaze TalkWatch
  animations TalkAfar TalkChild TalkClasp TalkClaws TalkCount TalkFists TalkHip TalkShrug TalkThumb TalkWrite
  gestures calm TalkLow TalkPlate
  gestures neutral TalkFinger TalkPresent TalkPlate
  gestures happy JoyRub TalkWide
  gestures surprised TalkBack TalkUp
  gestures worried TalkHead TalkPalms
  gestures thinking TalkScratch TalkTemple TalkChin
  gestures sad TalkSad

# The council's inspector. She and Voru address each other formally to the end, also in the translations. Names are the same
# in all languages, so hers contains no title such as "Mrs.". The initial P is a clue: she is Pip, the child who took the
# Lark apart.
character inspector id=5 figure=inspector: P. Thistlewood
    de: P. Thistlewood
    es: P. Thistlewood
    fr: P. Thistlewood
  moods neutral happy surprised worried sad thinking moved
  animations Clap Think Wipe Dance Mend Wave Unmask Note
  animations Point Pet Rummage TalkBend
  animations TalkClasp TalkCount TalkDown TalkElbow TalkFists TalkGaze TalkHead TalkHip TalkShoo TalkShrug
  animations TalkThumb TalkWatch TalkWide
  gestures calm TalkLow TalkPlate
  gestures neutral TalkFinger TalkWrite TalkHips
  gestures happy TalkPresent
  gestures surprised TalkBack
  gestures worried TalkPalms TalkFinger
  gestures thinking TalkChin
  gestures sad TalkBow TalkHands
  gestures moved TalkHeart TalkMoved

# The T. rex skeleton. It never appears among the other characters, but the player gives it a name, like the cat.
character rex id=7 figure=rex: Rex
    de: Rex
    es: Rex
    fr: Rex

character cat id=6 figure=cat small=1: Marmalade
    de: Marmalade
    es: Marmalade
    fr: Marmalade
  moods neutral happy surprised
  animations Hop BurstOut Stretch RollOver RequestAttention Nuzzle
  gestures neutral Talk
