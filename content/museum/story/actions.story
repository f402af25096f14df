# The short words in which the days are written.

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
# From wherever she is, without a long wait.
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
# While the next line is spoken, which waits until she has turned.
action to-us who
  Character.LookAtCamera character=$who duration=5 timeout=0.5
# Somebody may speak before it is over.
action play who animation
  Character.PlayAnimation character=$who animation=$animation timeout=1.2
# Or what she needs for an animation, before she sets off.
action hold who prop
  Character.SpawnProp character=$who prop=$prop
action put-away who
  Character.DespawnProp character=$who
# Facing south is d180, and west d270. No save knows of sitting, so she gets up before the script ends;
# where she walks then is known at once.
action sit who room direction
  Character.Sit character=$who waypoint=$room/seat direction=$direction y_offset=0.12
action get-up who where
  Character.Stand character=$who waypoint=$where timeout=1

# The camera looks at whoever speaks by itself. This is for before the words.
action frame one other
  Camera.PanToCharacters character1=$one character2=$other duration=0.5
# Closer to both, slowly, for what is hard to say.
action lean-in one other
  Camera.PanToCharacters character1=$one character2=$other padding=1.4 duration=2.5 timeout=0
# Her face above the words.
action close-up who
  Camera.PanToCharacters character1=$who padding=0.45 duration=1.2 timeout=0
action watch where
  Camera.ZoomOnWaypoint waypoint=$where amount=0.81
action show what
  Camera.ZoomOnObject object=$what duration=0.5 timeout=0.5
action shake
  Camera.Shake
# Somebody speaks on the way.
action tour room
  Camera.ResetZoom timeout=0
  Camera.ShowcaseRoom room=$room duration=4 timeout=0.8

action join who hers theirs
  come voru $hers look_at_waypoint=$theirs timeout=0
  come $who $theirs look_at_waypoint=$hers
  walk voru $hers timeout=0.8
  face voru $who
  face $who voru
# Voru and another come to a thing.
action meet who what
  join $who $what $what-side
# The same in the middle of a room.
action gather who room
  join $who $room/middle $room/middle-side
# The other is there to work at the thing, and so stands nearer to it.
action set-to who what
  join $who $what-side $what

# All of it is seen while it grows light, with Voru in it, until somebody speaks.
action open room
  at voru $room/middle fade_in=false
  Camera.ZoomOnWaypoint waypoint=$room/middle amount=0.53 timeout=0
  sound door
  Core.UnlockRoom room=$room disable_auto_lighten=false
  music $room
  pause 0.8

# Those who have asked see it change, and the camera stays until it has.
action choose what
  Object.ShowPlacementChoices object=$what autoZoomOut=Disabled characterVisibility=AllVisible transitionAfterUpgrades=false
# A floor or walls, for which the camera stays on the whole room for as long as anybody would wait.
action cover what
  Object.ShowPlacementChoices object=$what autoZoomOut=Disabled characterVisibility=AllVisible transitionAfterUpgrades=false timeout=2.4
action set what look
  Object.SetPlacementIndex object=$what index=$look
action fix what
  set $what 1

# It moves of itself, as its first look does when it is set once more.
action stir what
  set $what 0
# The same for whichever look the player has chosen.
action rouse what
  Object.ChangePlacement object=$what change=0 timeout=0
action lighten room
  Core.UnlockRoom room=$room disable_auto_lighten=false
# All that is old about the building, and then the park. One sound is enough for both.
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

# From beside or behind the thing, where she is seen at it.
action toil who animation what
  hold $who $animation
  walk $who $what-work
  turn $who $what
  play $who $animation
action work who animation what
  toil $who $animation $what timeout=2.2
  fix $what
# A heap, which gets less with each stroke.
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
# Its sound has the same name.
action film name
  screen FullscreenVideo "PlayVideo?videoAsset=[Asset:$name-film]&audioAsset=[Asset:$name]"
# It is dark already, and remains so for two seconds more.
action caption text
  screen TextTransition "TextTransition?text=[Text:$text]"
  pause 1.3
action lesson phase
  screen Tutorial "Tutorial?phase=$phase"

action light room share
  Core.SetRoomLightness room=$room lightness=$share duration=1.5

# A day ends at dusk, with the first words over what it has brought, and night falls while the paper is read.
# People meet where a light burns.
action evening room
  screen DayEnd "DayEnd?phase=Intro"
  light $room 0.85 timeout=0
action evening-paper story room
  light $room 0.6 timeout=0
  newspaper $story
# Where the evening ends badly, the prize for the day comes before that; there is only one.
action celebrate
  screen DayEnd "DayEnd?phase=Sleep"
  screen DayEnd "DayEnd?phase=Intro"
# With the light Voru comes in through a door. Whoever is seen would walk there, so both leave first.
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
# It stays night until the day ends.
action lights-on room
  music $room
  light $room 0.75
