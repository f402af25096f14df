# The actions: short commands that all scripts of the story can use. They are made of other actions and of script methods
# such as Camera.Shake.

action sound name
  Audio.PlaySoundEffect track_id=$name
action music pool
  Audio.SetMusicPool pool_id=$pool play_immediate=true
action pause seconds
  Camera.Shake intensity=0 duration=$seconds

action at who where
  Character.Spawn character=$who waypoint=$where timeout=0
action walk who where
  Character.WalkTo character=$who waypoint=$where
action run who where
  walk $who $where move_speed=2
# The character walks to the waypoint. If this would take more than two seconds, the game skips the part of the way that the
# camera doesn't show.
action come who where
  Character.InitialTaskSpawn character=$who waypoint=$where max_duration=2 move_speed=1.2 camera_focus_character=false
action leave who
  Character.Remove character=$who
action exit who where
  walk $who $where timeout=1.5
  leave $who
action face who other
  Character.LookAtCharacter character_from=$who character_to=$other timeout=0
action turn who what
  Character.LookAtObject character=$who object=$what
# The character looks at the player while the next line is spoken. The script waits half a second for the turn.
action to-us who
  Character.LookAtCamera character=$who duration=5 timeout=0.5
# The script continues after 1.2 seconds, so that somebody can speak while the animation goes on.
action play who animation
  Character.PlayAnimation character=$who animation=$animation timeout=1.2
# $prop is a tool such as Broom, or an animation such as Sweep. For an animation, the character takes the tool that belongs
# to it.
action hold who prop
  Character.SpawnProp character=$who prop=$prop
action put-away who
  Character.DespawnProp character=$who
# The direction is an angle: d180 is south and d270 is west. Saves don't contain whether a character sits, so let the
# character get up before the script ends. Saves contain the destination of a walk, so the script doesn't have to wait until
# the character has arrived there.
action sit who room direction
  Character.Sit character=$who waypoint=$room/seat direction=$direction y_offset=0.12
action get-up who where
  Character.Stand character=$who waypoint=$where timeout=1

# The camera shows the speakers by itself. This action shows two characters before they speak.
action frame one other
  Camera.PanToCharacters character1=$one character2=$other duration=0.5
# The camera slowly moves closer to two characters, for sad or great moments.
action lean-in one other
  Camera.PanToCharacters character1=$one character2=$other padding=1.4 duration=2.5 timeout=0
# The camera shows the character from very near, above the text.
action close-up who
  Camera.PanToCharacters character1=$who padding=0.45 duration=1.2 timeout=0
action watch where
  Camera.ZoomOnWaypoint waypoint=$where amount=0.81
action show what
  Camera.ZoomOnObject object=$what duration=0.5 timeout=0.5
action shake
  Camera.Shake
# The camera shows a whole room. The script continues after 0.8 seconds, so that somebody can speak while the camera moves.
action tour room
  Camera.ResetZoom timeout=0
  Camera.ShowcaseRoom room=$room duration=4 timeout=0.8

action join who hers theirs
  come voru $hers look_at_waypoint=$theirs timeout=0
  come $who $theirs look_at_waypoint=$hers
  walk voru $hers timeout=0.8
  face voru $who
  face $who voru
# Voru and another character come to an object and face each other.
action meet who what
  join $who $what $what-side
# Voru and another character meet in the middle of a room.
action gather who room
  join $who $room/middle $room/middle-side
# Voru and another character come to an object. The other character stands nearer to it, in order to work there.
action set-to who what
  join $who $what-side $what

# Opens a new room. While the light comes on, the camera shows the whole room with Voru in it.
action open room
  at voru $room/middle fade_in=false
  Camera.ZoomOnWaypoint waypoint=$room/middle amount=0.53 timeout=0
  sound door
  Core.UnlockRoom room=$room disable_auto_lighten=false
  music $room
  pause 0.8

# The player chooses a design for an object. The characters stay visible, and the camera stays where it is until the object
# has changed.
action choose what
  Object.ShowPlacementChoices object=$what autoZoomOut=Disabled characterVisibility=AllVisible transitionAfterUpgrades=false
# The player chooses a design for a floor or for walls. The script waits 2.4 seconds for the change, and the camera shows the
# whole room meanwhile.
action cover what
  Object.ShowPlacementChoices object=$what autoZoomOut=Disabled characterVisibility=AllVisible transitionAfterUpgrades=false timeout=2.4
action set what look
  Object.SetPlacementIndex object=$what index=$look
action fix what
  set $what 1

# Lets an object move that still has its first design, such as the cardboard box with the cat. An object plays its animation
# when it gets the design that it already has.
action stir what
  set $what 0
# Lets an object move, whichever design the player has chosen for it.
action rouse what
  Object.ChangePlacement object=$what change=0 timeout=0
action lighten room
  Core.UnlockRoom room=$room disable_auto_lighten=false
# Two actions that restore the surroundings of the museum: first the outside of the building, and then the park. Only the
# first one plays a sound, because one sound is enough for both.
action tend-house
  sound bloom
  lighten house
  set house/flowers 1 timeout=0
  set house/palms 1 timeout=0
  set house/dirt 1 timeout=0
action tend-grounds
  lighten grounds
  set grounds/weeds 1 timeout=0
  set grounds/red-bed 1 timeout=0
  set grounds/blue-bed 1 timeout=0
  set grounds/shrub 1 timeout=0

# The character works on an object. The waypoint with the ending -work is beside or behind the object, so that the player can
# see the character.
action toil who animation what
  hold $who $animation
  walk $who $what-work
  turn $who $what
  play $who $animation
action work who animation what
  toil $who $animation $what timeout=2.2
  fix $what
# The character clears away a heap. Design 2 of the object shows a smaller heap, and design 1 shows that it is gone.
action clear who animation what
  toil $who $animation $what timeout=1.3
  set $what 2 timeout=0
  pause 1.1
  fix $what

action screen name intent
  Ui.Open element=$name intent=intent:/$intent
action ask-name figure prompt
  screen NameEntry "NameEntry?characterId=$figure&prompt=[Text:$prompt]"
action newspaper story
  screen Newspaper "Newspaper?imageAsset=[Asset:$story-photo]&animateStart=true&animateEnd=true&header=[Text:$story-header]&subheader=[Text:$story-subheader]&body=[Text:$story-body]"
action photograph picture
  screen FullscreenImage "FullscreenImage?imageAsset=[Asset:$picture]&animateStart=true&animateEnd=false"
action find picture
  sound shimmer
  photograph $picture
# The film is the asset $name-film, and its sound is the asset $name.
action film name
  screen FullscreenVideo "PlayVideo?videoAsset=[Asset:$name-film]&audioAsset=[Asset:$name]"
# Shows a text on a dark screen for three seconds. The script continues before the text disappears, so it can change the
# museum without being seen.
action caption text
  screen TextTransition "TextTransition?text=[Text:$text]"
  pause 1.3
action lesson phase
  screen Tutorial "Tutorial?phase=$phase"

action light room share
  Core.SetRoomLightness room=$room lightness=$share duration=1.5

# The evening at the end of a day. It is dusk while the characters talk about the day, and it gets darker while the player
# reads the newspaper. Let the characters meet near a lamp.
action evening room
  screen DayEnd "DayEnd?phase=Intro"
  light $room 0.85 timeout=0
action evening-paper story room
  light $room 0.6 timeout=0
  newspaper $story
# Gives the player the reward for the day. If an evening has a sad end, use this action before the bad news. The player gets
# only one reward, so the end of the day doesn't bring another.
action celebrate
  screen DayEnd "DayEnd?phase=Sleep"
  screen DayEnd "DayEnd?phase=Intro"
# The next morning: when it gets light, Voru comes in through a door. Both characters are removed first, because characters
# who are visible would walk to their new places.
action next-morning who where door hers
  screen DayEnd "DayEnd?phase=Sleep"
  leave voru fade_out=false
  leave $who fade_out=false
  at $who $where fade_in=false
  at voru $door fade_in=false
  Core.EndNight timeout=0
  Camera.ZoomOnWaypoint waypoint=$hers amount=0.76 duration=0.1 timeout=0
  walk voru $hers max_duration=30 timeout=0
  screen DayEnd "DayEnd?phase=Wake"
  walk voru $hers
action lights-out room
  music night
  Core.StartNight equipFlashlight=true
  light $room 0.19 timeout=0
# Switches the lamps on again. It stays night until the end of the day.
action lights-on room
  music $room
  light $room 0.75
