# The chatters: short background conversations and activities of the characters, while the player is not doing a task. Those
# with spoken words are repeated less often, so there is more to see than to hear.

# The character walks slowly to the waypoint.
action stroll who where
  Character.WalkTo character=$who waypoint=$where max_duration=60 move_speed=0.65
# The character plays the whole animation before the script continues.
action act who animation
  Character.PlayAnimation character=$who animation=$animation
action study who where what
  stroll $who $where
  turn $who $what
  pause 6
action read who where
  stroll $who $where
  Character.LookAtCamera character=$who duration=0.5
  hold $who Book
  pause 12
  put-away $who
# The character carries the tool for an animation to an object, and works there.
action labour who animation where what
  hold $who $animation
  stroll $who $where
  turn $who $what
  act $who $animation
  act $who $animation
action rest who room direction
  stroll $who $room/bench
  sit $who $room $direction
  pause 40
  get-up $who $room/bench

# A character goes to an object and calls another one, who joins the first. Then they face each other.
action meet-at what who other
  stroll $who $what
  face $who $other
  play $who Wave timeout=0
  stroll $other $what-side
  face $who $other
  face $other $who
action natter who other
  act $other TalkPlate
  act $who TalkShrug
  act $other TalkChin
action share what who other
  meet-at $what $who $other
  act $other TalkPlate
  turn $who $what
  act $who Point
  turn $other $what
  act $who TalkLow
# One character shows off an object, and the other one has doubts about it.
action show-off what who other
  meet-at $what $who $other
  turn $who $what
  turn $other $what
  act $who TalkPresent
  act $other TalkChin
  act $who TalkFinger
# One character wipes an object. The other one points at a spot that is left, and claps.
action polish what who other
  meet-at $what $who $other
  hold $who Wipe
  turn $who $what
  play $who Wipe timeout=1.4
  turn $other $what
  act $other Point
  face $who $other
  face $other $who
  act $other Clap
# Two characters chat in the middle of a room.
action gossip room who other
  meet-at $room/middle $who $other
  natter $who $other
# The cat comes to a character, who bends down to stroke it.
action pet what who animation
  stroll $who $what
  stroll cat $what
  face $who cat
  face cat $who
  play cat RequestAttention timeout=0
  act $who TalkFinger
  play $who $animation timeout=0.6
  act cat RollOver
action fuss what who
  pet $what $who Pet
# The character looks at an object and takes notes.
action note who where what
  stroll $who $where
  turn $who $what
  act $who Note
action take-stock who first second
  hold $who Clipboard
  note $who $first-side $first
  note $who $second-side $second
  pause 1.5
  put-away $who
# The character puts down a saucer for the cat, and waits until the cat has come.
action feed what who
  stroll $who $what-side
  turn $who $what
  act $who PutDown
  stroll cat $what
  play cat RequestAttention timeout=0
  face $who cat
  act $who TalkClasp
  pause 4
  play cat Stretch
# The character looks at an object first from one place and then from another.
action go-over who there here what
  study $who $there $what
  study $who $here $what

action sit-by what
  stroll cat $what
  Character.Sit character=cat waypoint=$what direction=d225
  pause 18
  Character.Stand character=cat

# The cat sleeps in the bed that the player has chosen for it.
action doze seconds
  stroll cat lobby/basket-side
  Character.TweenTo character=cat waypoint=lobby/box/seat duration=0.45
  sit cat lobby/box d225
  pause $seconds
  get-up cat lobby/basket-side
  play cat Stretch

# The lobby

chatter barnaby-begins who=barnaby room=lobby after=lobby-rubbish until=lobby-floor
  meet-at lobby/middle barnaby voru
  voru: Where do we start?
    de: Wo fangen wir an?
    es: ¿Por dónde empezamos?
    fr: On commence par où ?
  pause 3
  barnaby: I usually start with tea.
    de: Ich fange meistens mit Tee an.
    es: Yo suelo empezar con un té.
    fr: D'habitude, je commence par le thé.
  pause 3
  study barnaby lobby/stairs-side lobby/stairs

chatter barnaby-moves-dust who=barnaby room=lobby after=lobby-rubbish until=lobby-floor
  hold barnaby Sweep
  stroll barnaby lobby/middle-side
  act barnaby Sweep
  stroll voru lobby/middle
  face voru barnaby
  voru: Is it getting cleaner?
    de: Wird es sauberer?
    es: ¿Está quedando más limpio?
    fr: C'est plus propre, là ?
  pause 3
  face barnaby voru
  barnaby: Here, yes. Over there, no.
    de: Hier schon. Da drüben nicht.
    es: Aquí sí. Allí no.
    fr: Ici, oui. Là-bas, non.
  pause 3
  act barnaby Sweep

chatter barnaby-sweeps-with-voru who=barnaby room=lobby after=lobby-rubbish
  stroll voru lobby/middle-side timeout=0
  hold barnaby Sweep
  stroll barnaby lobby/middle
  act barnaby Sweep
  act barnaby Sweep
  face voru barnaby
  face barnaby voru
  play voru Clap timeout=0
  act barnaby JoyLapels

chatter voru-gets-air who=voru room=lobby after=lobby-rubbish until=garden
  stroll voru lobby/path
  play voru Think timeout=0
  pause 4
  stroll voru lobby/middle-side

chatter voru-begins-list who=voru room=lobby after=lobby-rubbish until=lobby-floor
  stroll voru lobby/middle-back
  hold voru Clipboard
  Character.LookAtCamera character=voru duration=0.5
  pause 5
  voru: Item one: a longer list.
    de: Punkt eins: eine längere Liste.
    es: Punto uno: una lista más larga.
    fr: Point un : une liste plus longue.
  pause 3
  put-away voru

chatter barnaby-buys-ticket who=barnaby room=lobby after=lobby-desk
  stroll voru lobby/hideout timeout=0
  stroll barnaby lobby/desk
  face voru barnaby
  face barnaby voru
  barnaby: One ticket, please.
    de: Eine Karte, bitte.
    es: Una entrada, por favor.
    fr: Un billet, s'il vous plaît.
  pause 3
  voru: That'll be a smile.
    de: Das macht dann ein Lächeln.
    es: La entrada cuesta una sonrisa.
    fr: Ça fera un sourire.
  pause 3
  barnaby: Is it half price for pensioners?
    de: Zahlen Rentner nur die Hälfte?
    es: ¿Los jubilados pagan la mitad?
    fr: C'est demi-tarif pour les retraités ?
  pause 3
  act voru TalkHip

chatter barnaby-rings who=barnaby room=lobby after=lobby-desk
  stroll barnaby lobby/desk
  turn barnaby lobby/desk
  play barnaby PutDown timeout=0.9
  sound bell
  pause 1
  play barnaby PutDown timeout=0.9
  sound bell
  voru: Coming!
    de: Ich komme!
    es: ¡Ya voy!
    fr: J'arrive !
  stroll voru lobby/hideout
  face barnaby voru
  face voru barnaby
  barnaby: Just testing.
    de: War nur ein Test.
    es: Solo era una prueba.
    fr: C'était juste un essai.
  pause 3

chatter voru-sells-ticket who=voru room=lobby after=lobby-desk
  stroll barnaby lobby/desk timeout=0
  stroll voru lobby/hideout
  face barnaby voru
  face voru barnaby
  act barnaby TalkPlate
  play voru PutDown timeout=0.9
  sound bell
  act voru TalkClasp
  study barnaby lobby/desk-side lobby/plinth

chatter voru-keeps-book who=voru room=lobby after=lobby-desk
  read voru lobby/hideout

chatter barnaby-and-heap who=barnaby room=lobby after=cat
  hold barnaby Sweep
  stroll barnaby lobby/middle-side
  act barnaby Sweep
  stroll cat lobby/middle
  Character.Sit character=cat waypoint=lobby/middle direction=d225
  face barnaby cat
  barnaby: I was about to sweep there.
    de: Da wollte ich gerade fegen.
    es: Justo ahí iba a barrer.
    fr: J'allais justement balayer là.
  pause 3
  cat: Prrr.
    de: Schnurr.
    es: Prrr.
    fr: Ronron.
  pause 3
  Character.Stand character=cat
  act barnaby Sweep

chatter voru-is-seen-dancing who=voru room=lobby after=lobby-floor
  stroll voru lobby/middle
  play voru Dance timeout=0
  stroll barnaby lobby/middle-side
  face barnaby voru
  face voru barnaby
  voru: You saw nothing.
    de: Du hast nichts gesehen.
    es: Tú no has visto nada.
    fr: Tu n'as rien vu.
  pause 3
  barnaby: It goes more like this.
    de: Das geht eher so.
    es: Es más bien así.
    fr: Ça se danse plutôt comme ça.
  pause 3
  play barnaby Dance timeout=0
  act voru Dance
  act voru Clap

chatter voru-blesses-box who=voru room=lobby after=lobby-floor until=cat
  stroll voru lobby/basket-side
  turn voru lobby/basket
  sound meow
  stir lobby/basket
  play voru TalkBack timeout=0
  voru: Bless you?
    de: Gesundheit?
    es: ¿Salud?
    fr: À tes souhaits ?
  pause 3
  play voru Think

chatter barnaby-buys-pencil who=barnaby room=lobby after=lobby-shop
  meet-at lobby/shop barnaby voru
  barnaby: I'll take the pencil.
    de: Ich nehme den Bleistift.
    es: Me llevo el lápiz.
    fr: Je prends le crayon.
  pause 3
  voru: That's the sharpener.
    de: Das ist der Spitzer.
    es: Ese es el sacapuntas.
    fr: C'est le taille-crayon.
  pause 3
  act barnaby Think
  barnaby: Then what's this?
    de: Und was ist das hier?
    es: ¿Y esto qué es?
    fr: Alors, c'est quoi, ça ?
  pause 3

chatter voru-doors who=voru room=lobby after=lobby-rubbish
  stroll voru lobby/middle-side
  to-us voru
  voru: I've counted the doors. One more than yesterday.
    de: Ich habe die Türen gezählt. Eine mehr als gestern.
    es: He contado las puertas. Hay una más que ayer.
    fr: J'ai compté les portes. Une de plus qu'hier.

chatter voru-echo who=voru room=lobby after=lobby-floor
  to-us voru
  voru: Hello! There. Even the echo sounds tidier.
    de: Hallo! Na bitte. Sogar das Echo klingt aufgeräumter.
    es: ¡Hola! ¿Ves? Hasta el eco suena más ordenado.
    fr: Bonjour ! Voilà. Même l'écho est plus net.

chatter voru-lamps who=voru room=lobby after=lobby-lamps
  stroll voru lobby/lamps-side
  to-us voru
  voru: I can see my whole to-do list from here. Pity.
    de: Von hier aus sehe ich meine ganze To-do-Liste. Schade.
    es: Desde aquí veo toda mi lista de tareas. Qué lástima.
    fr: D'ici, je vois toute ma liste de tâches. Dommage.

chatter voru-outside who=voru room=lobby after=lobby-windows
  stroll voru lobby/windows-side
  to-us voru
  voru: I keep checking that they're still windows.
    de: Ich sehe ständig nach, ob das noch Fenster sind. Und keine Bretter.
    es: No paro de comprobar que siguen siendo ventanas.
    fr: Je n'arrête pas de vérifier que ce sont toujours des fenêtres.

chatter voru-adelaide who=voru room=lobby after=lobby-portrait
  stroll voru lobby/portrait-side
  to-us voru
  voru: Don't look at me like that, Adelaide. I'm hurrying.
    de: Sieh mich nicht so an, Adelaide. Ich beeile mich ja.
    es: No me mires así, Adelaide. Ya me doy prisa.
    fr: Ne me regarde pas comme ça, Adelaide. Je me dépêche.

chatter voru-sharpener who=voru room=lobby after=lobby-shop
  stroll voru lobby/shop-side
  to-us voru
  voru: A pencil sharpener shaped like a pencil. I'll take two.
    de: Ein Spitzer in Form eines Bleistifts. Ich nehme zwei.
    es: Un sacapuntas con forma de lápiz. Me llevo dos.
    fr: Un taille-crayon en forme de crayon. J'en prends deux.

chatter barnaby-knee who=barnaby room=lobby after=lobby-rubbish
  to-us barnaby
  barnaby: My knee says rain. The other one says it always says that.
    de: Mein Knie meldet Regen. Das andere meint, das sagt es immer.
    es: Esta rodilla dice que lloverá. La otra, que siempre dice lo mismo.
    fr: Mon genou annonce la pluie. L'autre dit qu'il dit toujours ça.

chatter barnaby-quiet who=barnaby room=lobby after=lobby-rubbish
  stroll barnaby lobby/corner
  to-us barnaby
  barnaby: Quiet. Too quiet. Just right, in fact.
    de: Ruhig. Zu ruhig. Also genau richtig.
    es: Silencio. Demasiado silencio. El justo, vaya.
    fr: C'est calme. Trop calme. Parfait, en somme.

chatter barnaby-tiles who=barnaby room=lobby after=lobby-floor
  stroll barnaby lobby/middle
  to-us barnaby
  barnaby: I still step over where the holes were. It seems polite.
    de: Ich steige immer noch über die Löcher, die hier mal waren. Aus Höflichkeit.
    es: Sigo esquivando los agujeros de antes. Por educación.
    fr: J'enjambe encore les anciens trous. Par politesse.

chatter barnaby-moths who=barnaby room=lobby after=lobby-lamps
  stroll barnaby lobby/lamps
  to-us barnaby
  barnaby: Now the moths will want chairs.
    de: Jetzt wollen die Motten auch noch Stühle.
    es: Ahora las polillas querrán sillas.
    fr: Maintenant, les mites vont vouloir des chaises.

chatter barnaby-retired who=barnaby room=lobby after=lobby-bench
  stroll barnaby lobby/bench-side
  to-us barnaby
  barnaby: I'll sit down when I retire. I retired in March.
    de: Ich setze mich, wenn ich in Rente bin. Das bin ich seit März.
    es: Me sentaré cuando me jubile. Me jubilé en marzo.
    fr: Je m'assiérai quand je serai à la retraite. J'y suis depuis mars.

chatter barnaby-seven who=barnaby room=lobby after=lobby-stairs
  stroll barnaby lobby/stairs
  to-us barnaby
  barnaby: Five, six, seven stairs. All there. It's unnerving.
    de: Fünf, sechs, sieben Stufen. Alle da. Unheimlich.
    es: Cinco, seis, siete escalones. Están todos. Da hasta miedo.
    fr: Cinq, six, sept marches. Elles y sont toutes. C'est troublant.

chatter barnaby-growing who=barnaby room=lobby after=lobby-plants
  stroll barnaby lobby/plants-side
  to-us barnaby
  barnaby: It's growing. Nobody asked it to.
    de: Es wächst. Dabei hat es keiner darum gebeten.
    es: Está creciendo. Nadie se lo ha pedido.
    fr: Ça pousse. Personne ne lui a rien demandé.

chatter voru-at-desk who=voru room=lobby after=lobby-rubbish
  labour voru Wipe lobby/desk-work lobby/desk

chatter voru-outdoors who=voru room=lobby after=garden
  stroll voru garden/door
  pause 5
  study voru lobby/donations-side lobby/stairs

chatter voru-reads who=voru room=lobby after=lobby-rubbish
  read voru lobby/plants

chatter barnaby-sweeps who=barnaby room=lobby after=lobby-rubbish
  labour barnaby Sweep lobby/middle-side lobby/rubbish

chatter barnaby-sweeps-more who=barnaby room=lobby after=lobby-rubbish
  labour barnaby Sweep lobby/corner lobby/bench
  labour barnaby Sweep lobby/basket-side lobby/basket

chatter barnaby-tries-to-mend-bench who=barnaby room=lobby after=lobby-rubbish until=lobby-bench
  labour barnaby Mend lobby/bench-work lobby/bench

chatter barnaby-tends-tile who=barnaby room=lobby after=lobby-rubbish until=lobby-floor
  labour barnaby Sweep lobby/tile lobby/tile

chatter barnaby-minds-clock who=barnaby room=lobby after=lobby-rubbish until=lobby-clock
  study barnaby lobby/clock lobby/clock

chatter voru-searches-shop who=voru room=lobby after=lobby-rubbish until=lobby-shop
  labour voru Rummage lobby/shop-work lobby/shop

chatter voru-eyes-box who=voru room=lobby after=lobby-rubbish until=cat
  study voru lobby/basket-side lobby/basket

chatter barnaby-dusts who=barnaby room=lobby after=lobby-rubbish
  labour barnaby Wipe lobby/plinth-work lobby/plinth

chatter barnaby-rests who=barnaby room=lobby after=lobby-bench
  rest barnaby lobby d180

chatter voru-feeds-cat who=voru room=lobby after=lobby-basket
  feed lobby/basket voru

chatter cat-naps who=cat room=lobby after=lobby-basket
  doze 45

chatter cat-prowls who=cat room=lobby after=cat
  stroll cat lobby/plants
  play cat Hop
  stroll cat lobby/stairs
  pause 4

chatter cat-patrols who=cat room=lobby after=cat
  stroll cat lobby/desk
  pause 5
  stroll cat lobby/shop-side
  play cat Stretch

chatter cat-rolls who=cat room=lobby after=cat
  stroll cat lobby/middle-back
  play cat RollOver

chatter cat-thanks who=cat room=lobby after=lobby-basket
  walk cat lobby/ankles
  to-us cat
  play cat RequestAttention timeout=0
  cat: Mrrp?

chatter cat-nearly-sneezes who=cat room=lobby after=cat
  stroll cat lobby/middle
  to-us cat
  cat: Ah... ah... AH... ...Mew.
    de: Ha ... ha ... HA ... Miau.
    es: Ah... ah... AH... ...Miu.
    fr: Ah... ah... AH... Miou.

chatter cat-wants-ticket who=cat room=lobby after=cat
  stroll cat lobby/desk
  to-us cat
  cat: Ahem-eow.
    de: Ähem-miau.
    es: Ejem-miau.
    fr: Hum-hum-miaou.

chatter cat-tries-wallpaper who=cat room=lobby after=lobby-walls
  stroll cat lobby/mould-side
  to-us cat
  cat: Scritch? ...Scritch, scritch. ...Prrr.
    de: Kratz? ... Kratz, kratz. ... Schnurr.
    es: ¿Ras? ...Ras, ras. ...Prrr.
    fr: Gratt ? ... Gratt, gratt. ... Ronron.

chatter cat-meets-shadow who=cat room=lobby after=lobby-lamps
  stroll cat lobby/lamps-side
  to-us cat
  cat: Fffff! ...Fffff? ...Hmf.
    de: Fauch! ... Fauch? ... Hmpf.
    es: ¡Fffff! ...¿Fffff? ...Jum.
    fr: Fffff ! ... Fffff ? ... Humpf.

chatter cat-tests-bench who=cat room=lobby after=lobby-bench
  stroll cat lobby/bench-side
  Character.TweenTo character=cat waypoint=lobby/seat duration=0.45
  Character.Sit character=cat waypoint=lobby/seat direction=d225 y_offset=0.5
  # The cat needs a moment to curl up.
  pause 10
  cat: Prrr... zzz... prrr... zzz... Mrrp?
    de: Schnurr ... chrrr ... schnurr ... chrrr ... Mrrp?
    es: Prrr... zzz... prrr... zzz... ¿Mrrr?
    fr: Ronron... zzz... ronron... zzz... Mrrou ?
  pause 6
  get-up cat lobby/bench-side
  play cat Stretch

chatter cat-sings who=cat room=lobby after=lobby-plinth
  stroll cat lobby/plinth
  to-us cat
  cat: Mrow-row-row-rooow!
    de: Miau-au-au-auuu!
    es: ¡Miau-miau-miauuu!
    fr: Miaou-ou-ou-ouuu !

chatter cat-ticks who=cat room=lobby after=lobby-clock
  stroll cat lobby/clock
  to-us cat
  cat: Me. Ow. Me. Ow.
    de: Mi. Au. Mi. Au.
    es: Mi. Au. Mi. Au.
    fr: Mia. Ou. Mia. Ou.

chatter cat-counts who=cat room=lobby after=lobby-stairs
  stroll cat lobby/stairs
  to-us cat
  cat: Mew, mew, mew, mew, mew, mew. Mrrp?
    de: Mau, mau, mau, mau, mau, mau. Mrrp?
    es: Miu, miu, miu, miu, miu, miu. ¿Mrrr?
    fr: Miou, miou, miou, miou, miou, miou. Mrrou ?

chatter cat-salad who=cat room=lobby after=lobby-plants
  stroll cat lobby/plants-side
  to-us cat
  cat: Munch, munch. ...Mrrp?
    de: Mampf, mampf. ... Mrrp?
    es: Ñam, ñam. ...¿Mrrr?
    fr: Miam, miam. ... Mrrou ?

chatter cat-watches-birds who=cat room=lobby after=lobby-windows
  stroll cat lobby/windows
  to-us cat
  cat: Ek-ek-ek-ek!

chatter cat-meets-adelaide who=cat room=lobby after=lobby-portrait
  stroll cat lobby/portrait
  to-us cat
  cat: Fffff! ...Prrr.
    de: Fauch! ... Schnurr.
    es: ¡Fffff! ...Prrr.
    fr: Fffff ! ... Ronron.

chatter voru-takes-stock who=voru room=lobby after=lobby-rubbish
  take-stock voru lobby/plants lobby/plinth

chatter voru-and-barnaby who=voru room=lobby after=lobby-rubbish
  gossip lobby voru barnaby

chatter barnaby-and-portrait who=barnaby room=lobby after=lobby-desk
  share lobby/portrait barnaby voru

chatter cat-minds-desk who=cat room=lobby after=cat
  sit-by lobby/desk-side

chatter cat-minds-portrait who=cat room=lobby after=cat
  sit-by lobby/portrait-side

chatter voru-and-new-cat who=voru room=lobby after=cat
  fuss lobby/middle-back voru

chatter voru-tries-floor who=voru room=lobby after=lobby-floor
  stroll voru lobby/middle
  play voru Dance

chatter cat-in-bed who=cat room=lobby after=lobby-basket
  doze 30

chatter voru-and-cat who=voru room=lobby after=lobby-basket
  fuss lobby/basket voru

chatter barnaby-wallpaper who=barnaby room=lobby after=lobby-walls
  polish lobby/windows barnaby voru

chatter barnaby-wipes-lamps who=barnaby room=lobby after=lobby-lamps
  labour barnaby Wipe lobby/lamps-work lobby/lamps

chatter cat-by-lamps who=cat room=lobby after=lobby-lamps
  sit-by lobby/lamps-side

chatter voru-sits who=voru room=lobby after=lobby-bench
  rest voru lobby d180

chatter barnaby-tea who=barnaby room=lobby after=lobby-bench
  meet-at lobby/desk barnaby voru
  barnaby: Tea?
    de: Tee?
    es: ¿Té?
    fr: Du thé ?
  pause 3
  voru: Always.
    de: Immer.
    es: Siempre.
    fr: Toujours.
  pause 3

chatter voru-and-plinth who=voru room=lobby after=lobby-plinth
  show-off lobby/plinth voru barnaby

chatter cat-by-plinth who=cat room=lobby after=lobby-plinth
  sit-by lobby/plinth-side

chatter voru-looks-out who=voru room=lobby after=lobby-windows
  polish lobby/windows voru barnaby

chatter cat-looks-out who=cat room=lobby after=lobby-windows
  sit-by lobby/windows

chatter barnaby-sweeps-stairs who=barnaby room=lobby after=lobby-stairs
  labour barnaby Sweep lobby/stairs lobby/stairs

chatter cat-on-watch who=cat room=lobby after=lobby-stairs
  sit-by lobby/stairs-side

chatter barnaby-and-adelaide who=barnaby room=lobby after=lobby-portrait
  study barnaby lobby/portrait-side lobby/portrait
  play barnaby TalkCap

chatter voru-dusts-leaves who=voru room=lobby after=lobby-plants
  labour voru Wipe lobby/plants lobby/plants

chatter barnaby-and-cat who=barnaby room=lobby after=lobby-plants
  fuss lobby/plants barnaby

chatter voru-postcards who=voru room=lobby after=lobby-shop
  read voru lobby/shop

chatter barnaby-souvenirs who=barnaby room=lobby after=lobby-shop
  share lobby/shop barnaby voru

chatter voru-wipes-box who=voru room=lobby after=lobby-donations
  labour voru Wipe lobby/donations-work lobby/donations

chatter barnaby-sets-watch who=barnaby room=lobby after=lobby-clock
  show-off lobby/clock barnaby voru

# The garden

chatter juniper-introduces who=juniper room=garden after=garden
  hold juniper Dig
  stroll juniper garden/beds-work
  turn juniper garden/beds
  act juniper Dig
  stroll voru garden/beds
  face voru juniper
  face juniper voru
  juniper: Say hello to the worm, love.
    de: Sag dem Wurm Hallo, Liebes.
    es: Saluda a la lombriz, cielo.
    fr: Dis bonjour au ver, mon chou.
  pause 3
  play voru Wave
  voru: Hello. Which end is your head?
    de: Hallo. Wo ist denn bei dir vorn?
    es: Hola. ¿En qué lado tienes la cabeza?
    fr: Bonjour. Elle est de quel côté, ta tête ?
  pause 3
  act juniper JoySteps

chatter juniper-waters-cat who=juniper room=garden after=garden
  stroll cat garden/beds
  hold juniper WaterPlants
  stroll juniper garden/beds-work
  turn juniper garden/beds
  act juniper WaterPlants
  play cat Hop timeout=0
  cat: MROW!
    de: MIAU!
    es: ¡MIAU!
    fr: MIAOU !
  pause 3
  face juniper cat
  juniper: Sorry, love. I took you for a bush.
    de: Verzeihung, Liebes. Ich hab dich für einen Busch gehalten.
    es: Perdona, cielo. Te he confundido con un arbusto.
    fr: Pardon, mon chou. Je t'ai pris pour un buisson.
  pause 3
  run cat garden/middle-back

chatter voru-wishes who=voru room=garden after=garden-fountain
  stroll voru garden/fountain
  play voru Think timeout=0
  sound splash
  stroll barnaby garden/fountain-side
  face barnaby voru
  face voru barnaby
  barnaby: What did you wish for?
    de: Was hast du dir gewünscht?
    es: ¿Qué deseo has pedido?
    fr: Tu as fait quel vœu ?
  pause 3
  voru: Tea.
    de: Tee.
    es: Té.
    fr: Du thé.
  pause 3
  barnaby: I'll see what I can do.
    de: Mal sehen, was sich machen lässt.
    es: Veré qué puedo hacer.
    fr: Je vais voir ce que je peux faire.
  pause 3
  stroll barnaby lobby/door timeout=0
  act voru Clap

chatter voru-gerald who=voru room=garden after=garden until=opening
  stroll voru garden/middle
  to-us voru
  voru: Good morning, Gerald. Was that too familiar?
    de: Guten Morgen, Gerald. Oder war das zu vertraulich?
    es: Buenos días, Gerald. ¿Demasiada confianza?
    fr: Bonjour, Gerald. Trop familier, peut-être ?

# Gerald, the thistle, comes to the opening of the museum and stays there.
chatter juniper-gerald who=juniper room=garden after=opening
  stroll juniper garden/lanterns
  turn juniper garden/guest timeout=0
  juniper: Gerald, we've talked about this.
    de: Gerald, darüber haben wir doch gesprochen.
    es: Gerald, esto ya lo hemos hablado.
    fr: Gerald, on en a déjà parlé.

chatter voru-taller who=voru room=garden after=garden-floor
  stroll voru garden/middle-side
  to-us voru
  voru: No more mud to sink into. I feel taller already.
    de: Kein Matsch mehr, in dem ich einsinke. Ich fühle mich gleich größer.
    es: Ya no me hundo en el barro. Hasta parezco más alta.
    fr: Je ne m'enfonce plus dans la boue. J'ai l'impression d'avoir grandi.

chatter voru-compost who=voru room=garden after=garden-beds
  stroll voru garden/beds-side
  to-us voru
  voru: Breathe in: flowers. Breathe out: compost.
    de: Einatmen: Blumen. Ausatmen: Kompost.
    es: Inspira: flores. Espira: compost.
    fr: J'inspire : des fleurs. J'expire : du compost.

chatter voru-push who=voru room=garden after=garden-gate
  meet-at garden/gate voru barnaby
  voru: Push. No, pull. No, push.
    de: Drücken. Nein, ziehen. Nein, drücken.
    es: Empujar. No, tirar. No, empujar.
    fr: Pousser. Non, tirer. Non, pousser.
  pause 3
  barnaby: It was open.
    de: Es war offen.
    es: Estaba abierta.
    fr: C'était ouvert.
  pause 3

chatter voru-albert who=voru room=garden after=garden-tree
  stroll voru garden/tree-side
  to-us voru
  voru: Albert, you're dropping things on purpose.
    de: Albert, du lässt die Sachen doch mit Absicht fallen.
    es: Albert, estás tirando cosas a propósito.
    fr: Albert, tu fais exprès de tout laisser tomber.

chatter voru-whole-sign who=voru room=garden after=garden-sign
  stroll voru garden/sign-side
  to-us voru
  voru: It says "Larkmoor Museum". Every letter!
    de: Da steht „Larkmoor Museum“. Kein Buchstabe fehlt!
    es: Pone «Larkmoor Museum». ¡No falta ni una letra!
    fr: C'est écrit « Larkmoor Museum ». Il ne manque pas une lettre !

chatter voru-panic who=voru room=garden after=garden-bench until=opening
  stroll voru garden/bench-side
  to-us voru
  voru: Five minutes' peace. Then I'll panic again.
    de: Fünf Minuten Ruhe. Dann gerate ich wieder in Panik.
    es: Cinco minutos de paz. Luego vuelvo a entrar en pánico.
    fr: Cinq minutes de calme. Ensuite, je recommence à paniquer.

chatter barnaby-outdoors-long who=barnaby room=garden after=garden
  meet-at garden/middle barnaby juniper
  barnaby: Outdoors. It goes on a bit, doesn't it?
    de: Draußen. Das zieht sich ganz schön, was?
    es: El aire libre. Se hace un poco largo, ¿no?
    fr: Dehors. Ça n'en finit pas, hein ?
  pause 3
  juniper: You get used to the high ceiling, love.
    de: An die hohe Decke gewöhnt man sich, Liebes.
    es: Al techo alto una se acostumbra, cielo.
    fr: Les hauts plafonds, on s'y habitue, mon chou.
  pause 3

chatter barnaby-squeak who=barnaby room=garden after=garden-gate
  stroll barnaby garden/gate
  to-us barnaby
  barnaby: No squeak. How will I know I'm coming?
    de: Kein Quietschen mehr. Woran merke ich jetzt, dass ich da bin?
    es: Ya no chirría. ¿Cómo voy a saber que llego?
    fr: Plus un grincement. Comment je vais savoir que j'arrive ?

chatter barnaby-bush who=barnaby room=garden after=garden-hedges
  meet-at garden/lanterns barnaby juniper
  barnaby: That bush looked at me first.
    de: Der Busch hat zuerst geguckt.
    es: Ese arbusto me ha mirado primero.
    fr: C'est ce buisson qui m'a regardé en premier.
  pause 3
  juniper: He's shy, love. He just can't look away.
    de: Er ist schüchtern, Liebes. Er kann bloß nicht weggucken.
    es: Es tímido, cielo. Lo que pasa es que no sabe apartar la vista.
    fr: Il est timide, mon chou. Il n'arrive pas à détourner les yeux.
  pause 3

chatter barnaby-head who=barnaby room=garden after=garden-statue
  stroll barnaby garden/statue-side
  to-us barnaby
  barnaby: She's got her head back. Some people have all the luck.
    de: Sie hat ihren Kopf wieder. Manche haben eben Glück.
    es: Ha recuperado la cabeza. Los hay con suerte.
    fr: Elle a retrouvé sa tête. Il y en a qui ont de la chance.

chatter barnaby-cart who=barnaby room=garden after=garden-cart
  stroll barnaby garden/cart-side
  to-us barnaby
  barnaby: I'm not pushing it. I'm just standing near it.
    de: Ich schiebe den Wagen nicht. Ich stehe nur daneben.
    es: No lo estoy empujando. Solo estoy al lado.
    fr: Je ne pousse pas. Je suis juste à côté.

chatter barnaby-lights who=barnaby room=garden after=garden-lanterns
  stroll barnaby garden/lanterns-side
  to-us barnaby
  barnaby: I light the lanterns, I put them out. We understand each other.
    de: Ich mache die Laternen an, ich mache sie aus. Wir verstehen uns.
    es: Enciendo los faroles, los apago. Nos entendemos.
    fr: J'allume les lanternes, je les éteins. On se comprend.

chatter barnaby-buckets who=barnaby room=garden after=garden-fountain
  stroll barnaby garden/fountain
  to-us barnaby
  barnaby: All that water, and not one bucket.
    de: So viel Wasser und kein einziger Eimer.
    es: Tanta agua y ni un solo cubo.
    fr: Toute cette eau, et pas un seau.

chatter juniper-thirsty who=juniper room=garden after=garden
  stroll juniper garden/beds
  to-us juniper
  juniper: Who's thirsty? Hands up. Well, leaves.
    de: Wer hat Durst? Hände hoch. Na ja, Blätter.
    es: ¿Quién tiene sed? Que levante la mano. Bueno, la hoja.
    fr: Qui a soif ? Levez la main. Enfin, la feuille.

chatter juniper-lost who=juniper room=garden after=garden
  stroll juniper garden/middle-back
  to-us juniper
  juniper: I'm not lost, love. I'm pollinating.
    de: Ich habe mich nicht verlaufen, Liebes. Ich bestäube.
    es: No me he perdido, cielo. Estoy polinizando.
    fr: Je ne suis pas perdue, mon chou. Je pollinise.

chatter juniper-worm who=juniper room=garden after=garden-floor
  stroll juniper garden/middle
  to-us juniper
  juniper: Mind the worm, love. He's on his way to work.
    de: Vorsicht, der Wurm. Der muss zur Arbeit.
    es: Cuidado con la lombriz, cielo. Va a trabajar.
    fr: Attention au ver, mon chou. Il part travailler.

chatter juniper-posture who=juniper room=garden after=garden-beds
  stroll juniper garden/beds
  to-us juniper
  juniper: Shoulders back, everyone. Chins up. Lovely.
    de: Schultern zurück, alle miteinander. Kinn hoch. Herrlich.
    es: Hombros atrás, todos. Barbilla arriba. Preciosos.
    fr: Épaules en arrière, tout le monde. Menton levé. Superbe.

chatter juniper-trim who=juniper room=garden after=garden-hedges
  stroll juniper garden/lanterns
  to-us juniper
  juniper: I said just the ends. Now they all want a fringe.
    de: Nur die Spitzen, hab ich gesagt. Jetzt wollen alle einen Pony.
    es: Dije solo las puntas. Ahora todos quieren flequillo.
    fr: J'avais dit juste les pointes. Maintenant, elles veulent toutes une frange.

chatter juniper-newts who=juniper room=garden after=garden-fountain
  stroll juniper garden/fountain
  to-us juniper
  juniper: The newts say thank you. The frogs say it's cold.
    de: Die Molche sagen danke. Die Frösche sagen, es ist kalt.
    es: Los tritones dan las gracias. Las ranas dicen que el agua está fría.
    fr: Les tritons disent merci. Les grenouilles disent que l'eau est froide.

chatter voru-reads-outside who=voru room=garden after=garden-bench
  read voru garden/bench-side

chatter voru-nips-in who=voru room=garden after=garden
  stroll voru lobby/door
  pause 5
  study voru garden/lanterns garden/tree

chatter barnaby-sweeps-path who=barnaby room=garden after=garden
  labour barnaby Sweep garden/middle-side garden/fountain
  labour barnaby Sweep garden/fountain-side garden/fountain

chatter barnaby-tries-to-mend-cart who=barnaby room=garden after=garden until=garden-cart
  labour barnaby Mend garden/cart-work garden/cart

chatter barnaby-digs who=barnaby room=garden after=garden
  labour barnaby Dig garden/beds-work garden/beds

chatter barnaby-naps-outside who=barnaby room=garden after=garden-bench
  rest barnaby garden d270

chatter juniper-waters who=juniper room=garden after=garden
  labour juniper WaterPlants garden/beds-work garden/beds

chatter juniper-waters-hedge who=juniper room=garden after=garden
  labour juniper WaterPlants garden/hedges-work garden/hedges

chatter juniper-weeds who=juniper room=garden after=garden
  labour juniper Dig garden/beds-work garden/beds

chatter juniper-talks-to-tree who=juniper room=garden after=garden
  study juniper garden/tree garden/tree
  play juniper TalkLow

chatter juniper-dances who=juniper room=garden after=garden-fountain
  stroll juniper garden/fountain-side
  play juniper Dance

chatter cat-stalks who=cat room=garden after=garden
  stroll cat garden/beds
  pause 4
  play cat Hop

chatter cat-basks who=cat room=garden after=garden
  stroll cat garden/middle
  play cat RollOver
  play cat Stretch

chatter cat-drinks who=cat room=garden after=garden-fountain
  stroll cat garden/fountain
  pause 5

chatter cat-birds who=cat room=garden after=garden-tree
  stroll cat garden/tree
  to-us cat
  cat: Meow.

chatter cat-sneezes who=cat room=garden after=garden-beds
  stroll cat garden/beds-side
  to-us cat
  cat: Achoo! ...Meow.
    de: Hatschi! ... Miau.
    es: ¡Achís! ...Miau.
    fr: Atchoum ! ... Miaou.

chatter cat-in-and-out who=cat room=garden after=garden-gate
  stroll cat garden/gate
  to-us cat
  cat: Meow! Meow! ...Meow!
    de: Miau! Miau! ... Miau!
    es: ¡Miau! ¡Miau! ...¡Miau!
    fr: Miaou ! Miaou ! ... Miaou !

chatter cat-tests-water who=cat room=garden after=garden-fountain
  stroll cat garden/fountain-side
  to-us cat
  cat: Plip. ...MROW!
    de: Plitsch. ... MRAU!
    es: Plip. ...¡MIAU!
    fr: Plouf. ... MRAOU !

chatter cat-asks-statue who=cat room=garden after=garden-statue
  stroll cat garden/statue
  to-us cat
  cat: Mrow? ...Mrow? ...Hmf.
    de: Mrau? ... Mrau? ... Hmpf.
    es: ¿Mrau? ...¿Mrau? ...Jum.
    fr: Mraou ? ... Mraou ? ... Humpf.

chatter cat-meets-bush who=cat room=garden after=garden-hedges
  stroll cat garden/lanterns
  to-us cat
  cat: Fffff! Fffff! ...Mew.
    de: Fauch! Fauch! ... Miau.
    es: ¡Fffff! ¡Fffff! ...Miu.
    fr: Fffff ! Fffff ! ... Miou.

chatter cat-suns-himself who=cat room=garden after=garden-bench
  stroll cat garden/bench-side
  to-us cat
  cat: Prrrrrrrrrrrr.
    de: Schnurrrrrrrr.
    es: Prrrrrrrrrrrr.
    fr: Ronronronronron.

chatter cat-hears-moth who=cat room=garden after=garden-lanterns
  stroll cat garden/lanterns
  to-us cat
  cat: Ek? Ek-ek! ...Ek.
    de: Ek? Ek-ek! ... Ek.
    es: ¿Ec? ¡Ec-ec! ...Ec.
    fr: Ek ? Ek-ek ! ... Ek.

chatter voru-takes-stock-outside who=voru room=garden after=garden
  take-stock voru garden/fountain garden/statue

chatter voru-gossips-garden who=voru room=garden after=garden
  gossip garden voru juniper

chatter barnaby-gossips-garden who=barnaby room=garden after=garden
  gossip garden barnaby voru

chatter juniper-and-cat-garden who=juniper room=garden after=garden
  fuss garden/middle juniper

chatter juniper-and-fountain who=juniper room=garden after=garden
  share garden/fountain juniper barnaby

chatter voru-smells-flowers who=voru room=garden after=garden-beds
  show-off garden/beds voru juniper

chatter cat-in-garden who=cat room=garden after=garden-floor
  sit-by garden/middle-back

chatter juniper-albert who=juniper room=garden after=garden-tree
  meet-at garden/tree juniper voru
  juniper: Albert waved.
    de: Albert hat gewinkt.
    es: Albert me ha saludado.
    fr: Albert m'a fait signe.
  pause 3
  voru: I waved back.
    de: Ich habe zurückgewinkt.
    es: Yo le he devuelto el saludo.
    fr: Je lui ai fait signe aussi.
  pause 3

chatter juniper-and-cat who=juniper room=garden after=garden-tree
  fuss garden/tree juniper

chatter voru-sits-outside who=voru room=garden after=garden-bench
  rest voru garden d270

chatter voru-wipes-sign who=voru room=garden after=garden-sign
  labour voru Paint garden/sign-work garden/sign

chatter barnaby-and-statue who=barnaby room=garden after=garden-statue
  share garden/statue barnaby voru

chatter juniper-minds-stall who=juniper room=garden after=garden-cart
  show-off garden/cart juniper barnaby

chatter barnaby-wipes-lanterns who=barnaby room=garden after=garden-lanterns
  labour barnaby Wipe garden/lanterns-work garden/lanterns

chatter voru-and-fountain who=voru room=garden after=garden-fountain
  share garden/fountain voru juniper

chatter cat-by-fountain who=cat room=garden after=garden-fountain
  sit-by garden/fountain-side

# The Jurassic hall

chatter barnaby-asks-for-foot who=barnaby room=jurassic after=jurassic-rex
  hold barnaby Sweep
  stroll barnaby jurassic/rex
  turn barnaby jurassic/rex
  act barnaby Sweep
  barnaby: Foot up, please.
    de: Fuß hoch, bitte.
    es: Levante el pie, por favor.
    fr: Levez la patte, s'il vous plaît.
  pause 3
  stroll voru jurassic/rex-side
  face voru barnaby
  face barnaby voru
  voru: He's been dead a while.
    de: Der ist schon länger tot.
    es: Lleva muerto bastante tiempo.
    fr: Ça fait un moment qu'il est mort.
  pause 3
  barnaby: That's no excuse.
    de: Das ist keine Entschuldigung.
    es: Eso no es excusa.
    fr: Ce n'est pas une excuse.
  pause 3

chatter okoro-finds-spoon who=okoro room=jurassic after=jurassic-dig
  stroll okoro jurassic/dig-work
  turn okoro jurassic/dig
  act okoro Rummage
  act okoro JoyRub
  stroll barnaby jurassic/dig
  face barnaby okoro
  face okoro barnaby
  okoro: A spoon! Late Bronze Age!
    de: Ein Löffel! Späte Bronzezeit!
    es: ¡Una cuchara! ¡Del Bronce tardío!
    fr: Une cuillère ! De l'âge du bronze !
  pause 3
  barnaby: Late lunch, more like. That spoon's mine.
    de: Eher spätes Mittagessen. Das ist mein Löffel.
    es: Del almuerzo tardío, más bien. Esa cuchara es mía.
    fr: Elle date de ce midi. C'est ma cuillère.
  pause 3
  act okoro JoyHop

chatter voru-fine who=voru room=jurassic after=jurassic
  stroll voru jurassic/rex
  to-us voru
  voru: It's fine. They're extinct. It's fine.
    de: Alles gut. Die sind ausgestorben. Alles gut.
    es: No pasa nada. Están extintos. No pasa nada.
    fr: Tout va bien. C'est une espèce disparue. Tout va bien.

chatter voru-ceiling who=voru room=jurassic after=jurassic-rubble
  stroll voru jurassic/middle-side
  to-us voru
  voru: I can see the ceiling. And it's up there!
    de: Ich sehe die Decke. Und sie ist oben!
    es: Veo el techo. ¡Y está arriba!
    fr: Je vois le plafond. Et il est en haut !

chatter voru-giant who=voru room=jurassic after=jurassic-floor
  stroll voru jurassic/middle
  to-us voru
  voru: If I were seven tonnes, I'd like it here.
    de: Mit sieben Tonnen würde es mir hier gefallen.
    es: Si yo pesara siete toneladas, estaría a gusto aquí.
    fr: Si je pesais sept tonnes, je me plairais ici.

chatter voru-smile who=voru room=jurassic after=jurassic-rex
  meet-at jurassic/rex voru barnaby
  voru: He's smiling. Let's call it smiling.
    de: Er lächelt. Nennen wir es mal Lächeln.
    es: Está sonriendo. Digamos que sonríe.
    fr: Il sourit. Enfin, disons que c'est un sourire.
  pause 3
  barnaby: I'll smile back. From here.
    de: Ich lächle mal zurück. Von hier aus.
    es: Le devuelvo la sonrisa. Desde aquí.
    fr: Je lui souris aussi. D'ici.
  pause 3

chatter voru-touch who=voru room=jurassic after=jurassic-cases
  stroll voru jurassic/cases-side
  to-us voru
  voru: "Please don't touch." That means me.
    de: „Bitte nicht berühren.“ Damit bin ich gemeint.
    es: «No tocar, por favor». Va por mí.
    fr: « Ne pas toucher. » Ça, c'est pour moi.

chatter voru-green who=voru room=jurassic after=jurassic-ferns
  stroll voru jurassic/ferns-side
  to-us voru
  voru: Very green. Very old. Very much in my hair.
    de: Sehr grün. Sehr alt. Sehr in meinen Haaren.
    es: Muy verde. Muy antiguo. Y muy enredado en mi pelo.
    fr: Très vert. Très ancien. Et très emmêlé dans mes cheveux.

chatter voru-rumble who=voru room=jurassic after=jurassic-volcano
  stroll voru jurassic/volcano-side
  to-us voru
  voru: The volcano rumbled. Or was that my stomach?
    de: Der Vulkan hat gegrummelt. Oder war das mein Magen?
    es: El volcán ha retumbado. ¿O han sido mis tripas?
    fr: Le volcan a grondé. Ou c'était mon ventre ?

chatter voru-bone who=voru room=jurassic after=jurassic-dig
  stroll voru jurassic/dig-side
  to-us voru
  voru: Just one bone, then back to work. Ooh. Two.
    de: Nur ein Knochen, dann wieder an die Arbeit. Oh. Zwei.
    es: Solo un hueso y vuelvo al trabajo. Anda. Dos.
    fr: Juste un os, et je m'y remets. Oh. Deux.

chatter barnaby-dusting who=barnaby room=jurassic after=jurassic
  stroll barnaby jurassic/rex-side
  to-us barnaby
  barnaby: Somebody has to dust these fossils. Not one of them has ever said thank you.
    de: Einer muss die Fossilien ja abstauben. Bedankt hat sich noch keins.
    es: Alguien tendrá que quitarles el polvo a los fósiles. Ni las gracias me han dado nunca.
    fr: Il faut bien que quelqu'un époussette ces fossiles. Aucun ne m'a jamais dit merci.

chatter barnaby-draught who=barnaby room=jurassic after=jurassic-rubble
  stroll barnaby jurassic/middle-back
  to-us barnaby
  barnaby: I miss the draught. It had character.
    de: Mir fehlt der Durchzug. Der hatte Charakter.
    es: Echo de menos la corriente de aire. Tenía carácter.
    fr: Le courant d'air me manque. Il avait du caractère.

chatter barnaby-feet who=barnaby room=jurassic after=jurassic-rex
  stroll barnaby jurassic/rex
  to-us barnaby
  barnaby: He's never once wiped his feet.
    de: Der hat sich noch nie die Füße abgetreten.
    es: Ese no se ha limpiado los pies en su vida.
    fr: Il ne s'est jamais essuyé les pattes.

chatter barnaby-slam who=barnaby room=jurassic after=jurassic-triceratops
  stroll barnaby jurassic/triceratops-side
  to-us barnaby
  barnaby: I gave the horn back. The door's been slamming since.
    de: Ich habe das Horn zurückgegeben. Seitdem knallt die Tür.
    es: Devolví el cuerno. Desde entonces la puerta da portazos.
    fr: J'ai rendu la corne. Depuis, la porte claque.

chatter barnaby-wink who=barnaby room=jurassic after=jurassic-lamps
  stroll barnaby jurassic/lamps-side
  to-us barnaby
  barnaby: That coat stand winked at me.
    de: Der Garderobenständer hat mir zugezwinkert.
    es: Ese perchero me ha guiñado un ojo.
    fr: Ce portemanteau m'a fait un clin d'œil.

chatter barnaby-indoor-volcano who=barnaby room=jurassic after=jurassic-volcano
  stroll barnaby jurassic/volcano
  to-us barnaby
  barnaby: An indoor volcano. What could go wrong? I've made a list.
    de: Ein Vulkan im Haus. Was soll da schon schiefgehen? Ich habe eine Liste gemacht.
    es: Un volcán bajo techo. ¿Qué podría salir mal? He hecho una lista.
    fr: Un volcan d'intérieur. Qu'est-ce qui pourrait mal tourner ? J'ai fait une liste.

chatter barnaby-seat who=barnaby room=jurassic after=jurassic-bench
  stroll barnaby jurassic/bench-side
  to-us barnaby
  barnaby: Good bench. I'll be tired later. I've planned it.
    de: Gute Bank. Nachher bin ich müde. Ist schon eingeplant.
    es: Buen banco. Luego estaré cansado. Lo tengo previsto.
    fr: C'est un bon banc. Je serai fatigué plus tard. C'est prévu.

chatter barnaby-hatching who=barnaby room=jurassic after=jurassic-nest
  meet-at jurassic/nest barnaby voru
  barnaby: One of the eggs moved. Or I did.
    de: Eins der Eier hat sich bewegt. Oder ich.
    es: Uno de los huevos se ha movido. O he sido yo.
    fr: Un des œufs a bougé. Ou c'était moi.
  pause 3
  voru: Please let it have been you.
    de: Bitte sag, dass du das warst.
    es: Ojalá hayas sido tú.
    fr: Pourvu que ce soit toi.
  pause 3

chatter okoro-remarkable who=okoro room=jurassic after=jurassic
  stroll okoro jurassic/middle
  to-us okoro
  okoro: Remarkable! I have no idea what it is, but remarkable.
    de: Bemerkenswert! Keine Ahnung, was es ist, aber bemerkenswert.
    es: ¡Extraordinario! No tengo ni idea de qué es, pero extraordinario.
    fr: Remarquable ! J'ignore ce que c'est, mais remarquable.

chatter okoro-coat-stand who=okoro room=jurassic after=jurassic-lamps
  stroll okoro jurassic/lamps
  to-us okoro
  okoro: Good afternoon! Ah. You again, coat stand.
    de: Guten Tag! Ach. Du schon wieder, Garderobenständer.
    es: ¡Buenas tardes! Ah. Otra vez usted, perchero.
    fr: Bonjour ! Ah. Encore toi, portemanteau.

chatter okoro-horns who=okoro room=jurassic after=jurassic-triceratops
  meet-at jurassic/triceratops okoro barnaby
  okoro: Three horns. I counted twice, to be on the safe side. Six.
    de: Drei Hörner. Ich habe zur Sicherheit zweimal gezählt. Sechs.
    es: Tres cuernos. Los he contado dos veces, por si acaso. Seis.
    fr: Trois cornes. J'ai compté deux fois, pour être sûr. Six.
  pause 3
  barnaby: One of those was my doorstop.
    de: Eins davon war mein Türstopper.
    es: Uno de esos me servía para calzar la puerta.
    fr: L'une d'elles calait ma porte.
  pause 3

chatter okoro-pen who=okoro room=jurassic after=jurassic-cases
  stroll okoro jurassic/cases
  to-us okoro
  okoro: My pen, my hat, my other pen. Now, where is my hat?
    de: Mein Stift, mein Hut, mein anderer Stift. Wo ist nur mein Hut?
    es: Mi pluma, mi sombrero, mi otra pluma. ¿Dónde estará mi sombrero?
    fr: Mon stylo, mon chapeau, mon autre stylo. Voyons, où est mon chapeau ?

chatter okoro-patience who=okoro room=jurassic after=jurassic-dig
  stroll okoro jurassic/dig
  to-us okoro
  okoro: Patience! We are, at this depth, only at last Thursday.
    de: Geduld! In dieser Tiefe sind wir erst beim letzten Donnerstag.
    es: ¡Paciencia! A esta profundidad, solo vamos por el jueves pasado.
    fr: Patience ! À cette profondeur, nous n'en sommes qu'à jeudi dernier.

chatter okoro-any-minute who=okoro room=jurassic after=jurassic-nest
  stroll okoro jurassic/nest
  to-us okoro
  okoro: Any minute now. Give or take an epoch.
    de: Jeden Moment. Plus minus ein Erdzeitalter.
    es: En cualquier momento. Milenio arriba, milenio abajo.
    fr: D'une minute à l'autre. À une ère près.

chatter voru-wipes-glass who=voru room=jurassic after=jurassic
  labour voru Wipe jurassic/cases-work jurassic/cases

chatter voru-looks-in who=voru room=jurassic after=jurassic
  stroll voru lobby/exit
  pause 5
  study voru jurassic/middle-back jurassic/rex

chatter voru-reads-label who=voru room=jurassic after=jurassic
  read voru jurassic/middle-side

chatter barnaby-sweeps-hall who=barnaby room=jurassic after=jurassic
  labour barnaby Sweep jurassic/middle jurassic/rex
  labour barnaby Sweep jurassic/middle-side jurassic/nest

chatter barnaby-dusts-bones who=barnaby room=jurassic after=jurassic
  labour barnaby Wipe jurassic/rex-work jurassic/rex
  labour barnaby Wipe jurassic/triceratops-work jurassic/triceratops

chatter barnaby-fetches-bucket who=barnaby room=jurassic after=jurassic
  stroll barnaby lobby/exit
  pause 7
  stroll barnaby jurassic/door

chatter okoro-digs-on who=okoro room=jurassic after=jurassic
  labour okoro Paint jurassic/dig-work jurassic/dig

chatter okoro-reads-up who=okoro room=jurassic after=jurassic
  read okoro jurassic/nest-side

chatter okoro-untangles who=okoro room=jurassic after=jurassic until=jurassic-pterosaur
  labour okoro Mend jurassic/pterosaur-work jurassic/pterosaur

chatter okoro-polishes who=okoro room=jurassic after=jurassic-nest
  labour okoro Wipe jurassic/nest-work jurassic/nest

chatter cat-hunts who=cat room=jurassic after=jurassic
  stroll cat jurassic/pterosaur
  pause 4
  play cat Hop
  play cat Hop

chatter cat-snoozes who=cat room=jurassic after=jurassic
  stroll cat jurassic/nest
  play cat Stretch
  play cat RollOver

chatter cat-roars who=cat room=jurassic after=jurassic-rex
  stroll cat jurassic/rex
  to-us cat
  cat: MROOOW! ...Mew.
    de: MRAUUU! ... Miau.
    es: ¡MIAUUU! ...Miu.
    fr: MRAOUUU ! ... Miou.

chatter cat-counts-horns who=cat room=jurassic after=jurassic-triceratops
  stroll cat jurassic/triceratops-side
  to-us cat
  cat: Mew. Mew. Mew. Mrow!
    de: Mau. Mau. Mau. Mrau!
    es: Miu. Miu. Miu. ¡Mrau!
    fr: Miou. Miou. Miou. Mraou !

chatter cat-digs who=cat room=jurassic after=jurassic-dig
  stroll cat jurassic/dig
  to-us cat
  cat: Scritch, scritch, scritch. ...Mew.
    de: Scharr, scharr, scharr. ... Miau.
    es: Ras, ras, ras. ...Miu.
    fr: Gratt, gratt, gratt. ... Miou.

chatter cat-hatches who=cat room=jurassic after=jurassic-nest
  stroll cat jurassic/nest-side
  to-us cat
  cat: Prrr. Prrr. ...Crack? ...Prrr.
    de: Schnurr. Schnurr. ... Knack? ... Schnurr.
    es: Prrr. Prrr. ...¿Crac? ...Prrr.
    fr: Ronron. Ronron. ... Crac ? ... Ronron.

chatter cat-big-bird who=cat room=jurassic after=jurassic-pterosaur
  stroll cat jurassic/pterosaur
  to-us cat
  cat: Ek-ek-EK! ...Ek.
    de: Ek-ek-EK! ... Ek.
    es: ¡Ec-ec-EC! ...Ec.
    fr: Ek-ek-EK ! ... Ek.

chatter cat-taps-glass who=cat room=jurassic after=jurassic-cases
  stroll cat jurassic/cases
  to-us cat
  cat: Tink. Tink. Tink. Meow?
    de: Pling. Pling. Pling. Miau?
    es: Tin. Tin. Tin. ¿Miau?
    fr: Ting. Ting. Ting. Miaou ?

chatter cat-in-ferns who=cat room=jurassic after=jurassic-ferns
  stroll cat jurassic/ferns
  to-us cat
  cat: Rustle, rustle. ...Mew.
    de: Raschel, raschel. ... Miau.
    es: Fru, fru, fru. ...Miu.
    fr: Frou, frou, frou. ... Miou.

chatter cat-warms-paws who=cat room=jurassic after=jurassic-volcano
  stroll cat jurassic/volcano-side
  to-us cat
  cat: Rrrumble. Prrr. Rrrumble. Prrr.
    de: Grummel. Schnurr. Grummel. Schnurr.
    es: Brrrum. Prrr. Brrrum. Prrr.
    fr: Grrroum. Ronron. Grrroum. Ronron.

chatter voru-counts-bones who=voru room=jurassic after=jurassic
  take-stock voru jurassic/rex jurassic/triceratops

chatter voru-gossips-jurassic who=voru room=jurassic after=jurassic
  gossip jurassic voru okoro

chatter barnaby-gossips-jurassic who=barnaby room=jurassic after=jurassic
  gossip jurassic barnaby voru

chatter okoro-and-cat-jurassic who=okoro room=jurassic after=jurassic
  fuss jurassic/middle okoro

chatter okoro-and-bones who=okoro room=jurassic after=jurassic
  show-off jurassic/triceratops okoro voru

chatter okoro-shows-rex who=okoro room=jurassic after=jurassic-rex
  share jurassic/rex okoro voru

chatter cat-under-rex who=cat room=jurassic after=jurassic-rex
  sit-by jurassic/rex-side

chatter barnaby-and-triceratops who=barnaby room=jurassic after=jurassic-triceratops
  show-off jurassic/triceratops barnaby okoro

chatter cat-watches-pterosaur who=cat room=jurassic after=jurassic-pterosaur
  sit-by jurassic/pterosaur-side

chatter voru-and-pterosaur who=voru room=jurassic after=jurassic-pterosaur
  share jurassic/pterosaur voru okoro

chatter okoro-checks-cases who=okoro room=jurassic after=jurassic-cases
  study okoro jurassic/cases jurassic/cases
  play okoro JoyGlasses

chatter okoro-and-volcano who=okoro room=jurassic after=jurassic-volcano
  show-off jurassic/volcano okoro barnaby

chatter barnaby-sits-with-bones who=barnaby room=jurassic after=jurassic-bench
  rest barnaby jurassic d180

chatter okoro-politeness who=okoro room=jurassic after=jurassic-bench
  meet-at jurassic/nest okoro barnaby
  okoro: After you.
    de: Nach Ihnen.
    es: Usted primero.
    fr: Après vous.
  pause 3
  barnaby: After you.
  pause 3

chatter voru-and-nest who=voru room=jurassic after=jurassic-nest
  fuss jurassic/nest voru

# The waterfall garden

chatter juniper-conducts who=juniper room=waterfall after=waterfall-pond
  stroll juniper waterfall/pond
  turn juniper waterfall/pond
  act juniper TalkLow
  stroll okoro waterfall/pond-side
  turn okoro waterfall/pond
  act okoro Clap
  okoro: Encore!
    de: Zugabe!
    es: ¡Otra, otra!
    fr: Bis !
  pause 3
  face juniper okoro
  juniper: Don't. They'll only croak it again.
    de: Bloß nicht. Sonst quaken sie alles noch mal.
    es: Ni se le ocurra, que lo vuelven a croar todo.
    fr: Surtout pas. Elles vont recommencer à coasser.
  pause 3

chatter voru-hinge who=voru room=waterfall after=waterfall
  stroll voru waterfall/pond
  to-us voru
  voru: Was that a frog or a hinge?
    de: War das ein Frosch oder ein Scharnier?
    es: ¿Eso ha sido una rana o una bisagra?
    fr: C'était une grenouille ou une charnière ?

chatter voru-dry who=voru room=waterfall after=waterfall-floor
  stroll voru waterfall/middle
  to-us voru
  voru: Dry feet. I'd forgotten about those.
    de: Trockene Füße. Die hatte ich ganz vergessen.
    es: Los pies secos. Ya ni me acordaba de lo que era.
    fr: Les pieds au sec. J'avais oublié ce que c'était.

chatter voru-bubble who=voru room=waterfall after=waterfall-pond
  stroll voru waterfall/pond-side
  to-us voru
  voru: Something down there just blew me a bubble.
    de: Von da unten hat mir gerade jemand eine Luftblase geschickt.
    es: Algo ahí abajo acaba de mandarme una burbuja.
    fr: Quelque chose, là-dessous, vient de m'envoyer une bulle.

chatter voru-sunday who=voru room=waterfall after=waterfall-flowers
  stroll voru waterfall/flowers-side
  to-us voru
  voru: Smells like Sunday.
    de: Riecht nach Sonntag.
    es: Huele a domingo.
    fr: Ça sent le dimanche.

chatter voru-sides who=voru room=waterfall after=waterfall-bridge
  meet-at waterfall/bridge voru barnaby
  voru: I always forget which side I was going to.
    de: Ich vergesse immer, auf welche Seite ich wollte.
    es: Siempre se me olvida a qué lado iba.
    fr: J'oublie toujours de quel côté j'allais.
  pause 3
  barnaby: The other side.
    de: Auf die andere Seite.
    es: Al otro lado.
    fr: De l'autre côté.
  pause 3

chatter voru-weather who=voru room=waterfall after=waterfall-sauropod
  meet-at waterfall/sauropod voru barnaby
  voru: What's the weather like up there?
    de: Wie ist das Wetter da oben?
    es: ¿Qué tiempo hace ahí arriba?
    fr: Quel temps fait-il, là-haut ?
  pause 3
  barnaby: Same as down here. Only later.
    de: Wie hier unten. Nur später.
    es: Igual que aquí abajo. Solo que más tarde.
    fr: Comme ici. Mais avec du retard.
  pause 3

chatter voru-live-here who=voru room=waterfall after=waterfall-gazebo until=opening
  stroll voru waterfall/gazebo-side
  to-us voru
  voru: I could live here. I may have to.
    de: Hier könnte ich wohnen. Muss ich vielleicht auch.
    es: Podría vivir aquí. Igual me toca.
    fr: Je pourrais vivre ici. Je n'aurai peut-être pas le choix.

chatter voru-pardon who=voru room=waterfall after=waterfall-falls
  stroll voru waterfall/falls-side
  to-us voru
  voru: Pardon? Oh. It's only the water.
    de: Wie bitte? Ach so. Das ist nur das Wasser.
    es: ¿Cómo dices? Ah. Es solo el agua.
    fr: Pardon ? Ah. Ce n'est que l'eau.

chatter barnaby-damp who=barnaby room=waterfall after=waterfall
  stroll barnaby waterfall/pond-side
  to-us barnaby
  barnaby: Damp. Now that's what I call weather.
    de: Feucht. Das nenne ich mal Wetter.
    es: Humedad. A esto lo llamo yo buen tiempo.
    fr: De l'humidité. Ça, c'est un temps comme je les aime.

chatter barnaby-step who=barnaby room=waterfall after=waterfall-floor
  stroll barnaby waterfall/middle-side
  to-us barnaby
  barnaby: Mind the step. There. I've tripped over it for you.
    de: Vorsicht, Stufe. So. Jetzt bin ich für dich gestolpert.
    es: Cuidado con el escalón. Ya está. He tropezado yo por ti.
    fr: Attention à la marche. Voilà. J'ai trébuché à ta place.

chatter barnaby-postman who=barnaby room=waterfall after=waterfall-pond
  stroll barnaby waterfall/pond
  to-us barnaby
  barnaby: Still no postman.
    de: Immer noch kein Briefträger.
    es: Sigue sin aparecer el cartero.
    fr: Toujours pas de facteur.

chatter barnaby-robin who=barnaby room=waterfall after=waterfall-bench
  stroll barnaby waterfall/bench-side
  to-us barnaby
  barnaby: A robin's looked me up and down. He's thinking it over.
    de: Ein Rotkehlchen hat mich gemustert. Es überlegt noch.
    es: Un petirrojo me ha mirado de arriba abajo. Se lo está pensando.
    fr: Un rouge-gorge m'a toisé. Il réfléchit.

chatter barnaby-shade who=barnaby room=waterfall after=waterfall-gazebo
  stroll barnaby waterfall/gazebo
  to-us barnaby
  barnaby: I've put the bucket in the shade. It's earned it.
    de: Der Eimer steht jetzt im Schatten. Den hat er sich verdient.
    es: He puesto el cubo a la sombra. Se lo ha ganado.
    fr: J'ai mis le seau à l'ombre. Il l'a bien mérité.

chatter barnaby-culprit who=barnaby room=waterfall after=waterfall-lanterns
  stroll barnaby waterfall/lanterns
  to-us barnaby
  barnaby: One lantern's been knocked over already. I'm not saying by whom.
    de: Eine Laterne hat schon jemand umgeworfen. Ich sage nicht, wer.
    es: Ya han tirado un farolillo. No diré quién.
    fr: Une lanterne a déjà été renversée. Je ne dirai pas par qui.

chatter barnaby-running who=barnaby room=waterfall after=waterfall-pump
  stroll barnaby waterfall/pump-side
  to-us barnaby
  barnaby: The pump's running. I keep checking. It keeps running.
    de: Die Pumpe läuft. Ich sehe dauernd nach. Sie läuft immer noch.
    es: La bomba de agua funciona. No paro de mirar. Y no para de funcionar.
    fr: La pompe marche. Je vérifie sans arrêt. Elle marche sans arrêt.

chatter barnaby-a-minute who=barnaby room=waterfall after=waterfall-falls
  stroll barnaby waterfall/falls
  to-us barnaby
  barnaby: That's a lot of buckets a minute.
    de: Das sind ganz schön viele Eimer pro Minute.
    es: Eso son muchos cubos por minuto.
    fr: Ça en fait, des seaux à la minute.

chatter juniper-moss who=juniper room=waterfall after=waterfall
  stroll juniper waterfall/middle-back
  to-us juniper
  juniper: Hush now. The moss is trying to sleep.
    de: Pst. Das Moos will schlafen.
    es: Chsss. El musgo intenta dormir.
    fr: Chut. La mousse essaie de dormir.

chatter juniper-rehearsal who=juniper room=waterfall after=waterfall-pond
  stroll juniper waterfall/pond-side
  to-us juniper
  juniper: The frogs are rehearsing. It's going to be a musical.
    de: Die Frösche proben. Es wird ein Musical.
    es: Las ranas están ensayando. Va a ser un musical.
    fr: Les grenouilles répètent. Ce sera une comédie musicale.

chatter juniper-back-row who=juniper room=waterfall after=waterfall-flowers
  stroll juniper waterfall/flowers
  to-us juniper
  juniper: You've all come up lovely. Yes, you too, at the back.
    de: Ihr seid alle so schön geworden. Ja, du da hinten auch.
    es: Habéis salido preciosas. Sí, tú también, la del fondo.
    fr: Vous êtes toutes ravissantes. Oui, toi aussi, au fond.

chatter juniper-garland who=juniper room=waterfall after=waterfall-sauropod
  meet-at waterfall/sauropod juniper barnaby
  juniper: He'd love a hat. He's too shy to ask.
    de: Er hätte gern einen Hut. Er traut sich nur nicht zu fragen.
    es: Le encantaría un sombrero. No se atreve a pedirlo.
    fr: Il adorerait un chapeau. Il n'ose pas demander.
  pause 3
  barnaby: He's not having mine.
    de: Meinen kriegt er nicht.
    es: El mío no se lo dejo.
    fr: Il n'aura pas le mien.
  pause 3

chatter juniper-place who=juniper room=waterfall after=waterfall-bench
  stroll juniper waterfall/bench
  to-us juniper
  juniper: Sit with us, love. The fern's kept you a place.
    de: Setz dich zu uns. Der Farn hat dir einen Platz freigehalten.
    es: Siéntate con nosotros, cielo. El helecho te guarda sitio.
    fr: Assieds-toi avec nous, mon chou. La fougère t'a gardé une place.

chatter juniper-blush who=juniper room=waterfall after=waterfall-lanterns
  stroll juniper waterfall/lanterns
  to-us juniper
  juniper: Not too bright, dears. You'll make the moths blush.
    de: Nicht so hell, ihr Lieben. Sonst werden die Motten rot.
    es: No brilléis tanto, queridos. Que se sonrojan las polillas.
    fr: Brillez moins fort, mes chéries. Vous faites rougir les papillons de nuit.

chatter juniper-everybody who=juniper room=waterfall after=waterfall-falls
  stroll juniper waterfall/falls-side
  to-us juniper
  juniper: There. Now everybody's had a drink but me.
    de: So. Jetzt haben alle getrunken, nur ich nicht.
    es: Ya está. Han bebido todos menos yo.
    fr: Voilà. Tout le monde a bu, sauf moi.

chatter okoro-fern who=okoro room=waterfall after=waterfall
  stroll okoro waterfall/flowers-side
  to-us okoro
  okoro: My umbrella! Ah. No. A fern.
    de: Mein Schirm! Ach. Nein. Ein Farn.
    es: ¡Mi paraguas! Ah. No. Un helecho.
    fr: Mon parapluie ! Ah. Non. Une fougère.

chatter okoro-older who=okoro room=waterfall after=waterfall-pond
  stroll okoro waterfall/pond
  to-us okoro
  okoro: Frogs are older than dinosaurs. And they never stop mentioning it.
    de: Frösche sind älter als Dinosaurier. Und sie erwähnen es ständig.
    es: Las ranas son más antiguas que los dinosaurios. Y no paran de recordarlo.
    fr: Les grenouilles sont plus anciennes que les dinosaures. Et elles ne se lassent pas de le rappeler.

chatter okoro-bears-one who=okoro room=waterfall after=waterfall-bridge
  stroll okoro waterfall/bridge-side
  to-us okoro
  okoro: This bridge will bear, I estimate, one professor. Two, without books.
    de: Die Brücke trägt, schätze ich, einen Professor. Ohne Bücher zwei.
    es: El puente aguanta, calculo, un profesor. Sin libros, dos.
    fr: Ce pont peut supporter, à mon avis, un professeur. Deux, sans leurs livres.

chatter okoro-walnut who=okoro room=waterfall after=waterfall-sauropod
  meet-at waterfall/sauropod okoro voru
  okoro: A brain the size of a walnut. And never once, mark you, a lost umbrella.
    de: Ein Gehirn so groß wie eine Walnuss. Und wohlgemerkt: nie einen Schirm verloren.
    es: Un cerebro del tamaño de una nuez. Y jamás, que conste, perdió un paraguas.
    fr: Un cerveau gros comme une noix. Et jamais, notez bien, un parapluie perdu.
  pause 3
  voru: He'd have needed a very big one.
    de: Er hätte auch einen sehr großen gebraucht.
    es: Habría necesitado uno enorme.
    fr: Il lui en aurait fallu un très grand.
  pause 3

chatter okoro-temple who=okoro room=waterfall after=waterfall-gazebo
  stroll okoro waterfall/gazebo-side
  to-us okoro
  okoro: In a million years, somebody will dig this up and call it a temple.
    de: In einer Million Jahren gräbt das jemand aus und nennt es einen Tempel.
    es: Dentro de un millón de años, alguien desenterrará esto y dirá que es un templo.
    fr: Dans un million d'années, quelqu'un déterrera tout ça et dira que c'est un temple.

chatter okoro-trowel who=okoro room=waterfall after=waterfall-bench
  stroll okoro waterfall/bench
  to-us okoro
  okoro: An excellent spot for reading. I have brought, let me see, a trowel.
    de: Ein ausgezeichneter Platz zum Lesen. Mitgebracht habe ich, Moment, eine Gartenschaufel.
    es: Un sitio excelente para leer. He traído, a ver, una paleta.
    fr: Un endroit parfait pour lire. J'ai apporté, voyons, une truelle.

chatter okoro-brighter who=okoro room=waterfall after=waterfall-lanterns
  stroll okoro waterfall/lanterns
  to-us okoro
  okoro: How do you do? Ah. A lamp. Still, brighter than the coat stand.
    de: Angenehm, Okoro! Ach. Eine Lampe. Immerhin heller als der Garderobenständer.
    es: ¡Encantado! Ah. Una lámpara. Al menos es más brillante que el perchero.
    fr: Enchanté ! Ah. Une lampe. Au moins, elle est plus brillante que le portemanteau.

chatter okoro-downwards who=okoro room=waterfall after=waterfall-falls
  stroll okoro waterfall/falls
  to-us okoro
  okoro: Water falls downwards. I have now confirmed this on four occasions.
    de: Das Wasser fällt nach unten. Das habe ich nunmehr viermal bestätigt.
    es: El agua cae hacia abajo. Ya lo he confirmado en cuatro ocasiones.
    fr: L'eau tombe vers le bas. Je l'ai désormais confirmé à quatre reprises.

chatter voru-reads-by-water who=voru room=waterfall after=waterfall
  read voru waterfall/bench-side

chatter voru-comes-back who=voru room=waterfall after=waterfall
  stroll voru jurassic/exit
  pause 5
  study voru waterfall/middle-side waterfall/falls

chatter barnaby-sweeps-steps who=barnaby room=waterfall after=waterfall
  labour barnaby Sweep waterfall/middle waterfall/bench
  labour barnaby Sweep waterfall/lanterns waterfall/lanterns

chatter barnaby-tries-to-mend-pump who=barnaby room=waterfall after=waterfall until=waterfall-pump
  labour barnaby Mend waterfall/pump-side waterfall/pump

chatter barnaby-sits-by-water who=barnaby room=waterfall after=waterfall-bench
  rest barnaby waterfall d180

chatter barnaby-checks-pump who=barnaby room=waterfall after=waterfall
  study barnaby waterfall/pump waterfall/pump
  labour barnaby Wipe waterfall/pump-side waterfall/pump

chatter barnaby-empties-bucket who=barnaby room=waterfall after=waterfall
  stroll barnaby jurassic/exit
  pause 7
  stroll barnaby waterfall/sauropod-side

chatter juniper-waters-flowers who=juniper room=waterfall after=waterfall
  labour juniper WaterPlants waterfall/flowers-work waterfall/flowers

chatter juniper-plants-more who=juniper room=waterfall after=waterfall
  labour juniper Dig waterfall/flowers-work waterfall/flowers

chatter juniper-visits-frogs who=juniper room=waterfall after=waterfall
  study juniper waterfall/pond waterfall/pond
  play juniper TalkPlate

chatter juniper-sways who=juniper room=waterfall after=waterfall-falls
  stroll juniper waterfall/falls-side
  play juniper Dance

chatter cat-fishes who=cat room=waterfall after=waterfall
  stroll cat waterfall/pond
  pause 6
  play cat Hop

chatter cat-dozes who=cat room=waterfall after=waterfall
  stroll cat waterfall/bench
  play cat Stretch
  play cat RollOver

chatter cat-speaks-frog who=cat room=waterfall after=waterfall-pond
  stroll cat waterfall/pond
  to-us cat
  cat: Mrribbit?
    de: Mrrquak?
    es: ¿Mrrcroac?
    fr: Mrrcoâ ?

chatter cat-calls-falls who=cat room=waterfall after=waterfall-falls
  stroll cat waterfall/falls
  to-us cat
  cat: Meow. Meow! MEOW! ...Mrrp?
    de: Miau. Miau! MIAU! ... Mrrp?
    es: Miau. ¡Miau! ¡MIAU! ...¿Mrrr?
    fr: Miaou. Miaou ! MIAOU ! ... Mrrou ?

chatter cat-meets-himself who=cat room=waterfall after=waterfall-bridge
  stroll cat waterfall/bridge
  to-us cat
  cat: Mrrp? ...Fffff! ...Mrrp.
    de: Mrrp? ... Fauch! ... Mrrp.
    es: ¿Mrrr? ...¡Fffff! ...Mrrr.
    fr: Mrrou ? ... Fffff ! ... Mrrou.

chatter cat-meets-bee who=cat room=waterfall after=waterfall-flowers
  stroll cat waterfall/flowers
  to-us cat
  cat: Bzzz. Ek-ek! Bzzz. MROW!
    de: Summ. Ek-ek! Summ. MRAU!
    es: Bzzz. ¡Ec-ec! Bzzz. ¡MIAU!
    fr: Bzzz. Ek-ek ! Bzzz. MRAOU !

chatter cat-looks-up who=cat room=waterfall after=waterfall-sauropod
  stroll cat waterfall/sauropod
  to-us cat
  cat: Meeeeeeeeeeeow?
    de: Miiiiiiiiiiiau?
    es: ¿Miiiiiiiiiiiau?
    fr: Miiiiiiiiiiiaou ?

chatter cat-culprit who=cat room=waterfall after=waterfall-lanterns
  stroll cat waterfall/lanterns
  to-us cat
  cat: Clonk. ...Prrr.
    de: Klonk. ... Schnurr.
    es: Clonc. ...Prrr.
    fr: Clonc. ... Ronron.

chatter cat-stalks-robin who=cat room=waterfall after=waterfall-bench
  stroll cat waterfall/bench-side
  to-us cat
  cat: Ek... ek... ek... Achoo!
    de: Ek ... ek ... ek ... Hatschi!
    es: Ec... ec... ec... ¡Achís!
    fr: Ek... ek... ek... Atchoum !

chatter voru-takes-stock-of-frogs who=voru room=waterfall after=waterfall
  take-stock voru waterfall/pond waterfall/falls

chatter voru-gossips-waterfall who=voru room=waterfall after=waterfall
  gossip waterfall voru juniper

chatter barnaby-gossips-waterfall who=barnaby room=waterfall after=waterfall
  gossip waterfall barnaby voru

chatter juniper-and-cat-waterfall who=juniper room=waterfall after=waterfall
  fuss waterfall/middle juniper

chatter okoro-reads-by-pond who=okoro room=waterfall after=waterfall
  read okoro waterfall/pond-side

chatter okoro-finds-something who=okoro room=waterfall after=waterfall
  study okoro waterfall/grotto-side waterfall/grotto
  play okoro JoyRub

chatter cat-by-pond who=cat room=waterfall after=waterfall-pond
  sit-by waterfall/pond-side

chatter juniper-shows-flowers who=juniper room=waterfall after=waterfall-flowers
  share waterfall/flowers juniper okoro

chatter voru-and-bridge who=voru room=waterfall after=waterfall-bridge
  show-off waterfall/bridge voru barnaby

chatter okoro-and-sauropod who=okoro room=waterfall after=waterfall-sauropod
  stroll okoro waterfall/sauropod-side
  stroll voru waterfall/lanterns
  face voru okoro
  face okoro voru
  act okoro TalkPlate
  turn okoro waterfall/sauropod
  act okoro Point
  turn voru waterfall/sauropod
  act voru TalkFists

chatter juniper-in-gazebo who=juniper room=waterfall after=waterfall-gazebo
  share waterfall/gazebo juniper voru

chatter juniper-sits-in-gazebo who=juniper room=waterfall after=waterfall-gazebo
  stroll juniper waterfall/gazebo-step
  sit juniper waterfall/gazebo d180
  pause 30
  get-up juniper waterfall/gazebo-step

chatter juniper-and-frog-catcher who=juniper room=waterfall after=waterfall-bench
  fuss waterfall/bench juniper

chatter voru-sits-by-water who=voru room=waterfall after=waterfall-bench
  rest voru waterfall d180

chatter barnaby-waterfall who=barnaby room=waterfall after=waterfall-falls
  meet-at waterfall/falls barnaby juniper
  barnaby: It's raining.
    de: Es regnet.
    es: Está lloviendo.
    fr: Il pleut.
  pause 3
  juniper: It's a waterfall, love.
    de: Das ist ein Wasserfall, Liebes.
    es: Es una cascada, cielo.
    fr: C'est une cascade, mon chou.
  pause 3

chatter voru-goes-over-bridge who=voru room=waterfall after=waterfall-bridge
  study voru waterfall/bridge/view waterfall/pond
  act voru Point
  pause 4

chatter barnaby-goes-over-bridge who=barnaby room=waterfall after=waterfall-bridge
  go-over barnaby waterfall/pump-side waterfall/bridge waterfall/bridge

chatter juniper-goes-over-bridge who=juniper room=waterfall after=waterfall-bridge
  study juniper waterfall/bridge/view waterfall/pond
  act juniper Wave
  study juniper waterfall/pump waterfall/pond

chatter cat-goes-over-bridge who=cat room=waterfall after=waterfall-bridge
  stroll cat waterfall/pump
  pause 5
  stroll cat waterfall/pond
  play cat Stretch

# The Egyptian hall

chatter okoro-reads-crate who=okoro room=egypt after=egypt until=egypt-crates
  stroll okoro egypt/crates
  turn okoro egypt/crates
  act okoro Think
  stroll barnaby egypt/crates-side
  okoro: It says: "This way up." Remarkable!
    de: Da steht: „Diese Seite nach oben“. Bemerkenswert!
    es: Pone: «Este lado hacia arriba». ¡Extraordinario!
    fr: Il est écrit : « Haut ». Remarquable !
  pause 3
  face barnaby okoro
  face okoro barnaby
  barnaby: You're reading the box, Doctor.
    de: Das steht nur auf der Kiste, Herr Doktor.
    es: Está leyendo la caja, doctor.
    fr: C'est la caisse que vous lisez, docteur.
  pause 3

chatter inspector-finds-dust who=inspector room=egypt after=trap
  hold inspector Wipe
  stroll inspector egypt/sarcophagus
  turn inspector egypt/sarcophagus
  act inspector Wipe
  stroll barnaby egypt/sarcophagus-side
  face inspector barnaby
  face barnaby inspector
  inspector: Dust.
    de: Staub.
    es: Polvo.
    fr: De la poussière.
  pause 3
  barnaby: Antique dust.
    de: Antiker Staub.
    es: Polvo antiguo.
    fr: De la poussière antique.
  pause 3
  inspector: Then label it.
    de: Dann beschriften Sie ihn.
    es: Entonces, etiquételo.
    fr: Alors, étiquetez-la.
  pause 3

chatter voru-centuries who=voru room=egypt after=egypt
  stroll voru egypt/middle-back
  to-us voru
  voru: Hello, thirty centuries.
    de: Hallo, dreißig Jahrhunderte.
    es: Hola, treinta siglos.
    fr: Bonjour, les trente siècles.

chatter voru-pockets who=voru room=egypt after=egypt-sand
  stroll voru egypt/middle
  to-us voru
  voru: I've still got sand in my pockets. And I haven't even got pockets.
    de: Ich habe immer noch Sand in den Taschen. Dabei habe ich gar keine Taschen.
    es: Aún tengo arena en los bolsillos. Y eso que no tengo bolsillos.
    fr: J'ai encore du sable dans les poches. Et je n'ai même pas de poches.

chatter voru-waving who=voru room=egypt after=egypt-scrolls
  stroll voru egypt/scrolls-side
  to-us voru
  voru: I think that one's waving. I'll wave back.
    de: Ich glaube, der da winkt. Ich winke mal zurück.
    es: Creo que ese está saludando. Le devuelvo el saludo.
    fr: Je crois que celui-là me fait coucou. Je lui réponds.

chatter voru-lean who=voru room=egypt after=egypt-columns
  meet-at egypt/middle voru barnaby
  voru: Nobody lean on anything.
    de: Dass sich hier bloß keiner anlehnt.
    es: Que nadie se apoye en nada.
    fr: Surtout, ne vous appuyez sur rien.
  pause 3
  barnaby: I wasn't leaning. I was checking.
    de: Ich habe mich nicht angelehnt. Ich habe geprüft.
    es: No me estaba apoyando. Estaba comprobando.
    fr: Je ne m'appuyais pas. Je vérifiais.
  pause 3

chatter voru-fluent who=voru room=egypt after=egypt-scrolls
  stroll voru egypt/scrolls
  to-us voru
  voru: Bird, foot, bird. I'm practically fluent.
    de: Vogel, Fuß, Vogel. Ich spreche es quasi fließend.
    es: Pájaro, pie, pájaro. Ya lo hablo casi con soltura.
    fr: Oiseau, pied, oiseau. Je lis ça presque couramment.

chatter voru-socks who=voru room=egypt after=egypt-braziers
  stroll voru egypt/braziers-side
  to-us voru
  voru: At last, somewhere to dry socks. Forget I said that.
    de: Endlich ein Platz zum Sockentrocknen. Vergiss, dass ich das gesagt habe.
    es: Por fin un sitio donde secar calcetines. Yo no he dicho nada.
    fr: Enfin un endroit où faire sécher ses chaussettes. Je n'ai rien dit.

chatter voru-answer who=voru room=egypt after=egypt-sphinx
  stroll voru egypt/sphinx-side
  to-us voru
  voru: You don't have to answer. You never do.
    de: Du musst nicht antworten. Tust du ja nie.
    es: No hace falta que contestes. Nunca lo haces.
    fr: Tu n'es pas obligé de répondre. Tu ne réponds jamais.

chatter voru-holiday who=voru room=egypt after=egypt-palms
  stroll voru egypt/palms-side
  to-us voru
  voru: If I squint, I'm on holiday.
    de: Wenn ich die Augen zusammenkneife, bin ich im Urlaub.
    es: Si entrecierro los ojos, estoy de vacaciones.
    fr: Si je plisse les yeux, je suis en vacances.

chatter barnaby-kept who=barnaby room=egypt after=egypt
  meet-at egypt/sarcophagus barnaby voru
  barnaby: Three thousand years old, and better preserved than I am.
    de: Dreitausend Jahre alt und besser erhalten als ich.
    es: Tres mil años, y mejor conservado que yo.
    fr: Trois mille ans, et mieux conservé que moi.
  pause 3
  voru: He gets more sleep.
    de: Der schläft auch mehr.
    es: Es que duerme más.
    fr: Il dort plus que toi, aussi.
  pause 3

chatter barnaby-winter who=barnaby room=egypt after=egypt-sand
  stroll barnaby egypt/middle-back
  to-us barnaby
  barnaby: I kept one sack of sand. For the winter.
    de: Einen Sack Sand habe ich behalten. Für den Winter.
    es: Me he guardado un saco de arena. Para el invierno.
    fr: J'ai gardé un sac de sable. Pour l'hiver.

chatter barnaby-boxes who=barnaby room=egypt after=egypt until=egypt-crates
  stroll barnaby egypt/crates-side
  to-us barnaby
  barnaby: Good boxes, those. I've got my eye on one.
    de: Gute Kisten sind das. Auf eine habe ich ein Auge geworfen.
    es: Qué buenas cajas. Ya le he echado el ojo a una.
    fr: Ça, ce sont de bonnes caisses. J'en ai repéré une.

chatter barnaby-fire-bucket who=barnaby room=egypt after=egypt-braziers
  stroll barnaby egypt/braziers
  to-us barnaby
  barnaby: I've had a word with the bucket. It's ready.
    de: Ich habe mit dem Eimer gesprochen. Er ist bereit.
    es: He hablado con el cubo. Está preparado.
    fr: J'ai parlé au seau. Il est prêt.

chatter barnaby-breath who=barnaby room=egypt after=egypt-columns
  stroll barnaby egypt/columns-side
  to-us barnaby
  barnaby: The columns are holding. I'm holding my breath, just in case.
    de: Die Säulen halten. Ich halte zur Sicherheit die Luft an.
    es: Las columnas aguantan. Yo aguanto la respiración, por si acaso.
    fr: Les colonnes tiennent. Moi, je retiens mon souffle, au cas où.

chatter barnaby-evening who=barnaby room=egypt after=egypt-sarcophagus
  stroll barnaby egypt/sarcophagus-side
  to-us barnaby
  barnaby: Evening. No, don't get up.
    de: 'n Abend. Nein, bleib liegen.
    es: Buenas. No, no te levantes.
    fr: Bonsoir. Non, ne vous levez pas.

chatter barnaby-leak who=barnaby room=egypt after=egypt-boat
  stroll barnaby egypt/boat-side
  to-us barnaby
  barnaby: No leaks. I've brought the bucket anyway.
    de: Kein Leck. Den Eimer habe ich trotzdem dabei.
    es: Ni una fuga. He traído el cubo igualmente.
    fr: Pas de fuite. J'ai quand même pris le seau.

chatter barnaby-queen who=barnaby room=egypt after=egypt-bench
  stroll barnaby egypt/bench-side
  to-us barnaby
  barnaby: Made for a queen. She must have had bad knees too.
    de: Für eine Königin gemacht. Die hatte es wohl auch in den Knien.
    es: Hecho para una reina. Ella también andaría mal de las rodillas.
    fr: Fait pour une reine. Elle devait avoir mal aux genoux, elle aussi.

chatter okoro-wall who=okoro room=egypt after=egypt
  stroll okoro egypt/scrolls-side
  to-us okoro
  okoro: And this, unless I am very much mistaken, is a wall.
    de: Und dies ist, wenn mich nicht alles täuscht, eine Wand.
    es: Y esto, si no me equivoco mucho, es una pared.
    fr: Et ceci, si je ne m'abuse, est un mur.

chatter okoro-spelling who=okoro room=egypt after=egypt-scrolls
  stroll okoro egypt/scrolls
  to-us okoro
  okoro: A spelling mistake! Thirty centuries, and nobody said a word.
    de: Ein Schreibfehler! Dreißig Jahrhunderte, und keiner sagt was.
    es: ¡Una falta de ortografía! Treinta siglos, y nadie ha dicho nada.
    fr: Une faute d'orthographe ! Trente siècles, et personne n'a rien dit.

chatter okoro-put-down who=okoro room=egypt after=egypt-crates
  stroll okoro egypt/crates
  to-us okoro
  okoro: I shall put my umbrella down here, where I cannot possibly miss it.
    de: Ich lege den Schirm hierhin, wo ich ihn unmöglich übersehen kann.
    es: Dejo el paraguas aquí, donde es imposible que lo pierda.
    fr: Je pose mon parapluie ici, où il m'est impossible de l'oublier.

chatter okoro-riddle who=okoro room=egypt after=egypt-sphinx
  meet-at egypt/sphinx okoro voru
  okoro: Four legs, two legs, three legs. Don't tell me. A table?
    de: Vier Beine, zwei Beine, drei Beine. Nicht verraten. Ein Tisch?
    es: Cuatro patas, dos patas, tres patas. No me lo diga. ¿Una mesa?
    fr: Quatre pieds, deux pieds, trois pieds. Ne dites rien. Une table ?
  pause 3
  voru: Nearly. It's you, with your umbrella.
    de: Fast. Das sind Sie, mit Ihrem Schirm.
    es: Casi. Es usted, con su paraguas.
    fr: Presque. C'est vous, avec votre parapluie.
  pause 3

chatter okoro-leaning who=okoro room=egypt after=egypt-obelisk
  stroll okoro egypt/obelisk-side
  to-us okoro
  okoro: This obelisk leans. No, no. I do beg its pardon. That's me.
    de: Der Obelisk ist schief. Nein, nein. Ich bitte ihn um Verzeihung. Das bin ich.
    es: Este obelisco está torcido. No, no. Le ruego que me disculpe. Soy yo.
    fr: Cet obélisque penche. Non, non. Je lui demande pardon. C'est moi.

chatter okoro-biscuits who=okoro room=egypt after=egypt-jars
  stroll okoro egypt/jars-side
  to-us okoro
  okoro: On no account to be confused with the biscuit tin. Again.
    de: Auf keinen Fall mit der Keksdose verwechseln. Nicht schon wieder.
    es: No confundir bajo ningún concepto con la lata de galletas. Con una vez basta.
    fr: À ne surtout pas confondre avec la boîte à biscuits. Une fois, ça suffit.

chatter okoro-bottom who=okoro room=egypt after=egypt-pyramid
  stroll okoro egypt/pyramid-side
  to-us okoro
  okoro: One builds a pyramid, I have found, from the bottom up.
    de: Pyramiden baut man, wie ich festgestellt habe, am besten von unten nach oben.
    es: Las pirámides se construyen, según he comprobado, de abajo arriba.
    fr: Une pyramide se construit, ai-je constaté, de bas en haut.

chatter inspector-level who=inspector room=egypt after=trap
  stroll inspector egypt/middle-side
  to-us inspector
  inspector: Level. Level. Level. Delightful.
    de: Waagerecht. Waagerecht. Waagerecht. Entzückend.
    es: Nivelado. Nivelado. Nivelado. Una delicia.
    fr: Bien droit. Bien droit. Bien droit. Quel bonheur.

chatter inspector-draught-face who=inspector room=egypt after=trap
  to-us inspector
  inspector: I am not smiling. It is a draught.
    de: Ich lächle nicht. Es zieht.
    es: No estoy sonriendo. Es una corriente de aire.
    fr: Je ne souris pas. C'est un courant d'air.

chatter inspector-nostrils who=inspector room=egypt after=egypt-sphinx
  stroll inspector egypt/sphinx-side
  to-us inspector
  inspector: Symmetrical. I measured both sides.
    de: Symmetrisch. Ich habe beide Seiten gemessen.
    es: Simétrica. He medido los dos lados.
    fr: Symétrique. J'ai mesuré les deux côtés.

chatter inspector-ninety who=inspector room=egypt after=egypt-obelisk
  stroll inspector egypt/obelisk
  to-us inspector
  inspector: A perfect right angle. One could weep.
    de: Ein perfekter rechter Winkel. Man könnte weinen vor Glück.
    es: Un ángulo recto perfecto. Dan ganas de llorar.
    fr: Un angle droit parfait. On en pleurerait.

chatter inspector-firmly who=inspector room=egypt after=egypt-jars
  stroll inspector egypt/jars
  to-us inspector
  inspector: I have touched nothing. I have merely looked at it firmly.
    de: Ich habe nichts angefasst. Ich habe es nur streng angesehen.
    es: No he tocado nada. Solo lo he mirado con severidad.
    fr: Je n'ai touché à rien. J'ai simplement jeté un regard sévère.

chatter inspector-lifejackets who=inspector room=egypt after=egypt-boat
  stroll inspector egypt/boat
  to-us inspector
  inspector: No lifejackets. I shall knit some.
    de: Keine Schwimmwesten. Ich werde welche stricken.
    es: No hay chalecos salvavidas. Tejeré unos.
    fr: Pas de gilets de sauvetage. Je vais en tricoter.

chatter inspector-off-duty who=inspector room=egypt after=egypt-bench
  stroll inspector egypt/bench-side
  to-us inspector
  inspector: I am off duty. This is how I stand when I am off duty.
    de: Ich habe frei. So stehe ich, wenn ich frei habe.
    es: No estoy de servicio. Esta es mi postura cuando no estoy de servicio.
    fr: Je ne suis pas de service. Voilà comment je me tiens quand je ne suis pas de service.

chatter voru-wipes-gold who=voru room=egypt after=egypt
  labour voru Wipe egypt/sarcophagus-work egypt/sarcophagus

chatter voru-tries-to-mend-boat who=voru room=egypt after=egypt until=egypt-boat
  labour voru Mend egypt/boat-work egypt/boat

chatter voru-reads-signs who=voru room=egypt after=egypt
  read voru egypt/jars-side

chatter voru-steps-out who=voru room=egypt after=egypt
  stroll voru waterfall/exit
  pause 5
  study voru egypt/middle-back egypt/sphinx

chatter barnaby-sweeps-sand who=barnaby room=egypt after=egypt
  labour barnaby Sweep egypt/middle egypt/sand
  labour barnaby Sweep egypt/middle-side egypt/sand
  labour barnaby Sweep egypt/jars egypt/jars

chatter barnaby-dusts-pharaoh who=barnaby room=egypt after=egypt
  labour barnaby Wipe egypt/sphinx-work egypt/sphinx

chatter barnaby-empties-boots who=barnaby room=egypt after=egypt
  stroll barnaby waterfall/exit
  pause 7
  stroll barnaby egypt/door

chatter okoro-digs-deeper who=okoro room=egypt after=egypt
  labour okoro Dig egypt/pyramid-work egypt/pyramid

chatter okoro-reads-aloud who=okoro room=egypt after=egypt
  read okoro egypt/columns-side

chatter inspector-inspects who=inspector room=egypt after=trap
  hold inspector Clipboard
  note inspector egypt/columns-side egypt/columns
  note inspector egypt/boat-side egypt/boat
  note inspector egypt/obelisk-side egypt/obelisk
  pause 1.5
  put-away inspector

chatter inspector-tidies who=inspector room=egypt after=trap
  labour inspector Wipe egypt/jars-work egypt/jars

chatter cat-worships who=cat room=egypt after=egypt-braziers
  stroll cat egypt/braziers
  play cat Stretch
  pause 6

chatter cat-guards who=cat room=egypt after=egypt
  stroll cat egypt/bastet
  pause 6
  play cat RollOver

chatter cat-prays who=cat room=egypt after=egypt-bastet
  stroll cat egypt/bastet-side
  to-us cat
  cat: Prrr. Prrr! PRRR!
    de: Schnurr. Schnurr! SCHNURR!
    es: Prrr. ¡Prrr! ¡PRRR!
    fr: Ronron. Ronron ! RONRON !

chatter cat-reads who=cat room=egypt after=egypt-scrolls
  stroll cat egypt/scrolls
  to-us cat
  cat: Mew, mew, mrow, mew. ...Hee.
    de: Mau, mau, mrau, mau. ... Hihi.
    es: Miu, miu, mrau, miu. ...Ji.
    fr: Miou, miou, mraou, miou. ... Hi hi.

chatter cat-sniffs-boat who=cat room=egypt after=egypt-boat
  stroll cat egypt/boat-side
  to-us cat
  cat: Sniff, sniff. Meow! ...Sniff. Mew.
    de: Schnupper, schnupper. Miau! ... Schnupper. Miau.
    es: Snif, snif. ¡Miau! ...Snif. Miu.
    fr: Snif, snif. Miaou ! ... Snif. Miou.

chatter cat-rattles who=cat room=egypt after=egypt-jars
  stroll cat egypt/jars
  to-us cat
  cat: Rattle, rattle. Mrrp?
    de: Klapper, klapper. Mrrp?
    es: Clac, clac. ¿Mrrr?
    fr: Clic, clac. Mrrou ?

chatter cat-yawns who=cat room=egypt after=egypt-sarcophagus
  stroll cat egypt/sarcophagus-side
  to-us cat
  cat: Yaaawn. ...Mew.
    de: Gääähn. ... Miau.
    es: Uaaah. ...Miu.
    fr: Ouaaah. ... Miou.

chatter cat-echoes who=cat room=egypt after=egypt-pyramid
  stroll cat egypt/pyramid
  to-us cat
  cat: Meow! ...eow! ...ow!
    de: Miau! ... iau! ... au!
    es: ¡Miau! ...¡iau! ...¡au!
    fr: Miaou ! ... iaou ! ... ou !

chatter cat-riddles who=cat room=egypt after=egypt-sphinx
  stroll cat egypt/sphinx-side
  to-us cat
  cat: Mrow? Mrow? ...Mrow!
    de: Mrau? Mrau? ... Mrau!
    es: ¿Mrau? ¿Mrau? ...¡Mrau!
    fr: Mraou ? Mraou ? ... Mraou !

chatter cat-on-duty who=cat room=egypt after=trap
  stroll cat egypt/middle-side
  to-us cat
  cat: Mrow. Mrow. ...Prrr.
    de: Mrau. Mrau. ... Schnurr.
    es: Mrau. Mrau. ...Prrr.
    fr: Mraou. Mraou. ... Ronron.

chatter voru-takes-stock-of-sand who=voru room=egypt after=egypt
  take-stock voru egypt/sphinx egypt/columns

chatter voru-gossips-egypt who=voru room=egypt after=egypt
  gossip egypt voru okoro

chatter barnaby-gossips-egypt who=barnaby room=egypt after=egypt
  gossip egypt barnaby voru

chatter okoro-and-cat-egypt who=okoro room=egypt after=egypt
  fuss egypt/middle okoro

chatter okoro-shows-scrolls who=okoro room=egypt after=egypt-scrolls
  show-off egypt/scrolls okoro voru

chatter cat-by-fire who=cat room=egypt after=egypt-braziers
  sit-by egypt/braziers-side

chatter barnaby-and-columns who=barnaby room=egypt after=egypt-columns
  share egypt/columns barnaby voru

chatter okoro-and-sarcophagus who=okoro room=egypt after=egypt-sarcophagus
  show-off egypt/sarcophagus okoro barnaby

chatter inspector-smiles who=inspector room=egypt after=trap
  meet-at egypt/middle inspector okoro
  inspector: You are smiling, Doctor.
    de: Sie lächeln, Herr Doktor.
    es: Está sonriendo, doctor.
    fr: Vous souriez, docteur.
  pause 3
  okoro: Am I? Since when?
    de: Ach ja? Seit wann?
    es: ¿Ah, sí? ¿Desde cuándo?
    fr: Ah bon ? Depuis quand ?
  pause 3

chatter voru-and-sphinx who=voru room=egypt after=egypt-sphinx
  share egypt/sphinx voru okoro

chatter inspector-and-obelisk who=inspector room=egypt after=egypt-obelisk
  show-off egypt/obelisk inspector okoro

chatter voru-and-jars who=voru room=egypt after=egypt-jars
  share egypt/jars voru barnaby

chatter barnaby-and-boat who=barnaby room=egypt after=egypt-boat
  labour barnaby Wipe egypt/boat-work egypt/boat

chatter inspector-and-cat who=inspector room=egypt after=egypt-bastet
  pet egypt/bastet inspector Pet

chatter cat-by-bastet who=cat room=egypt after=egypt-bastet
  sit-by egypt/bastet-side

chatter voru-and-pyramid who=voru room=egypt after=egypt-pyramid
  show-off egypt/pyramid voru okoro

chatter voru-in-oasis who=voru room=egypt after=egypt-palms
  read voru egypt/palms

chatter okoro-sits-like-a-king who=okoro room=egypt after=egypt-bench
  rest okoro egypt d180

chatter juniper-sits-like-a-princess who=juniper room=egypt after=egypt-bench
  rest juniper egypt d180

chatter barnaby-sits-like-a-queen who=barnaby room=egypt after=egypt-bench
  rest barnaby egypt d180

# The visitors

character visitor id=11 figure=visitor: Visitor
    de: Besucher
    es: Visitante
    fr: Visiteur
  animations TalkPlate Clap Think Point Photograph
character tourist id=12 figure=tourist: Tourist
    de: Touristin
    es: Turista
    fr: Touriste
  animations TalkPlate Clap Excited Point Photograph
character child id=13 figure=child: Child
    de: Kind
    es: Niño
    fr: Enfant
  animations TalkPlate Clap Excited Dance Point
character student id=14 figure=student: Student
    de: Studentin
    es: Estudiante
    fr: Étudiante
  animations TalkPlate Clap Think Wave Photograph
character grandmother id=15 figure=grandmother: Grandmother
    de: Großmutter
    es: Abuela
    fr: Grand-mère
  animations TalkPlate Clap Think Point Peer

# These visitors appear only in the scripts of day 7.
character gentleman id=16 figure=fisherman: Visitor
character lady id=17 figure=painter: Tourist
character pupil id=18 figure=schoolgirl: Child
  animations Clap
character friend id=19 figure=musician: Student
  animations Photograph
character aunt id=20 figure=aunt: Grandmother
  animations Peer
character traveller id=21 figure=traveller: Tourist
character little-one id=22 figure=toddler: Child
  animations Excited

# This chatter has no `who`, so the game plays it once, as soon as the museum is open. All visitors go on to what they want
# to see, while the museum's people still celebrate.
chatter doors-open room=lobby after=opening
  stroll student egypt/scrolls timeout=0
  stroll grandmother lobby/bench timeout=0
  play juniper Clap timeout=0
  turn visitor lobby/plinth
  play visitor Photograph timeout=0
  run child jurassic/dig-side max_duration=60 timeout=0
  pause 1
  stroll tourist jurassic/triceratops timeout=0
  play okoro Dance timeout=0
  stroll voru lobby/hideout timeout=0
  pause 3
  stroll visitor lobby/plinth-side timeout=0
  stroll inspector lobby/clock timeout=0
  stroll grandmother lobby/bench
  sit grandmother lobby d180
  turn visitor lobby/plinth
  act visitor Point
  turn inspector lobby/clock
  stroll juniper garden/beds timeout=0
  stroll okoro lobby/portrait-side timeout=0
  stroll visitor lobby/desk
  face voru visitor
  face visitor voru
  act visitor TalkPlate
  stroll inspector lobby/windows-side timeout=0
  act voru TalkWrite
  turn okoro lobby/portrait
  act okoro Point
  turn inspector lobby/windows
  pause 3
  get-up grandmother lobby/bench

chatter grandmother-buys-ticket who=grandmother room=lobby after=opening
  stroll voru lobby/hideout timeout=0
  stroll grandmother lobby/desk
  face voru grandmother
  face grandmother voru
  grandmother: One ticket, please.
    de: Eine Karte, bitte.
    es: Una entrada, por favor.
    fr: Un billet, s'il vous plaît.
  pause 3
  voru: That'll be a smile.
    de: Das macht dann ein Lächeln.
    es: La entrada cuesta una sonrisa.
    fr: Ça fera un sourire.
  pause 3
  act grandmother Clap
  grandmother: Keep the change.
    de: Stimmt so.
    es: Quédese con el cambio.
    fr: Gardez la monnaie.
  pause 3
  study grandmother lobby/plinth-side lobby/plinth

# Two visitors queue at the ticket desk, and each of them talks to Voru.
chatter visitors-queue who=visitor room=lobby after=opening
  stroll voru lobby/hideout timeout=0
  stroll student lobby/desk-side timeout=0
  stroll visitor lobby/desk
  face voru visitor
  face visitor voru
  act visitor TalkPlate
  act voru TalkLow
  stroll visitor lobby/plinth-side timeout=0
  stroll student lobby/desk
  face voru student
  face student voru
  act student TalkPlate
  act voru TalkPlate
  stroll student lobby/windows-side timeout=0
  pause 2
  turn visitor lobby/plinth

chatter tourist-asks-the-way who=tourist room=lobby after=opening
  stroll barnaby lobby/middle timeout=0
  stroll tourist lobby/middle-side
  face barnaby tourist
  face tourist barnaby
  tourist: Which way to the dinosaurs?
    de: Wo geht es zu den Dinosauriern?
    es: ¿Por dónde se va a los dinosaurios?
    fr: Où sont les dinosaures ?
  pause 3
  barnaby: Follow the footprints. Then look up.
    de: Immer den Spuren nach. Dann nach oben sehen.
    es: Siga las huellas. Y luego mire arriba.
    fr: Suivez les traces. Puis levez les yeux.
  pause 3
  study tourist jurassic/rex jurassic/rex

chatter child-and-clock who=child room=lobby after=opening
  stroll child lobby/clock
  turn child lobby/clock
  stroll barnaby lobby/clock-side
  face child barnaby
  face barnaby child
  child: Can I take it apart?
    de: Darf ich das auseinandernehmen?
    es: ¿Puedo desmontarlo?
    fr: Je peux le démonter ?
  pause 3
  barnaby: I already did. I had two cogs left over.
    de: Hab ich schon. Zwei Zahnräder sind übrig.
    es: Ya lo hice yo. Me sobraron dos engranajes.
    fr: C'est déjà fait. Il m'est resté deux rouages.
  pause 3
  act child Excited

chatter child-calls who=child room=lobby after=opening
  run child lobby/plinth-side max_duration=60
  turn child lobby/plinth
  play child Excited timeout=0
  child: Gran! A golden bird!
    de: Oma! Ein goldener Vogel!
    es: ¡Abuela! ¡Un pájaro de oro!
    fr: Mamie ! Un oiseau en or !
  pause 3
  stroll grandmother lobby/plinth
  turn grandmother lobby/plinth
  grandmother: Hush. She is working.
    de: Pst. Sie arbeitet.
    es: Silencio. Está trabajando.
    fr: Chut. Elle travaille.
  pause 3

chatter visitor-is-welcome who=visitor room=lobby after=opening
  stroll voru lobby/middle timeout=0
  stroll visitor lobby/middle-side
  face voru visitor
  face visitor voru
  visitor: Is it always this clean?
    de: Ist es hier immer so sauber?
    es: ¿Siempre está tan limpio?
    fr: C'est toujours aussi propre ?
  pause 3
  voru: Since yesterday.
    de: Seit gestern.
    es: Desde ayer.
    fr: Depuis hier.
  pause 3

chatter visitor-takes-picture who=visitor room=lobby after=opening
  stroll barnaby lobby/plinth-side timeout=0
  stroll visitor lobby/middle-back
  face barnaby visitor
  face visitor barnaby
  visitor: May I take a picture?
    de: Darf ich ein Bild machen?
    es: ¿Puedo sacar una foto?
    fr: Je peux prendre une photo ?
  pause 3
  barnaby: Only if it isn't one of ours.
    de: Machen ja. Mitnehmen nein.
    es: Una foto, sí. Un cuadro, no.
    fr: Une photo, oui. Un tableau, non.
  pause 3

chatter student-is-distracted who=student room=lobby after=opening
  meet-at lobby/basket student cat
  play cat RollOver timeout=0
  act student Clap

chatter visitor-smaller who=visitor room=lobby after=opening
  stroll visitor lobby/middle
  to-us visitor
  visitor: The museum was bigger when I was smaller.
    de: Als ich kleiner war, war das Museum größer.
    es: El museo era más grande cuando yo era más pequeño.
    fr: Quand j'étais plus petit, le musée était plus grand.

chatter visitor-sweet who=visitor room=lobby after=opening
  stroll visitor lobby/stairs
  to-us visitor
  visitor: I left a sweet under that stair once.
    de: Unter der Stufe da habe ich mal ein Bonbon versteckt.
    es: Una vez dejé un caramelo bajo ese escalón.
    fr: J'avais caché un bonbon sous cette marche, autrefois.

chatter grandmother-song who=grandmother room=lobby after=opening
  stroll grandmother lobby/plinth
  to-us grandmother
  grandmother: Just as I remember. And I remember very little.
    de: Genau wie in meiner Erinnerung. Und ich erinnere mich an fast nichts.
    es: Tal como lo recuerdo. Y recuerdo muy poco.
    fr: Comme dans mes souvenirs. Et il ne m'en reste pas beaucoup.

chatter grandmother-seats who=grandmother room=lobby after=opening
  stroll grandmother lobby/bench-side
  to-us grandmother
  grandmother: A museum with seats. They have thought of everything.
    de: Ein Museum mit Sitzplätzen. Hier ist an alles gedacht.
    es: Un museo con asientos. Han pensado en todo.
    fr: Un musée avec des sièges. Ils ont pensé à tout.

chatter tourist-rain who=tourist room=lobby after=opening
  stroll tourist lobby/shop
  to-us tourist
  tourist: I came in for the rain. I'm staying for the shop.
    de: Reingekommen bin ich wegen des Regens. Ich bleibe wegen des Museumsshops.
    es: Entré por la lluvia. Me quedo por la tienda.
    fr: Je suis entrée à cause de la pluie. Je reste pour la boutique.

chatter child-again who=child room=lobby after=opening
  stroll child lobby/middle-side
  to-us child
  child: I've seen it all! Let's go again!
    de: Ich hab alles gesehen. Noch mal!
    es: ¡Ya lo he visto todo! ¡Otra vez!
    fr: J'ai tout vu ! On recommence !

chatter student-essay who=student room=lobby after=opening
  stroll student lobby/portrait
  to-us student
  student: I'm only here for my essay. And the cat.
    de: Ich bin nur wegen meiner Seminararbeit hier. Und wegen des Katers.
    es: Solo he venido por un trabajo de la uni. Y por el gato.
    fr: Je ne suis là que pour mon exposé. Et pour le chat.

chatter visitor-tours who=visitor room=lobby after=opening
  study visitor jurassic/rex jurassic/rex
  study visitor waterfall/pond-side waterfall/falls

chatter grandmother-listens who=grandmother room=lobby after=opening
  study grandmother lobby/plinth-side lobby/plinth
  play grandmother Clap

chatter grandmother-takes-air who=grandmother room=lobby after=opening
  study grandmother garden/fountain garden/fountain

chatter tourist-sees-it-all who=tourist room=lobby after=opening
  study tourist jurassic/triceratops jurassic/triceratops
  study tourist waterfall/bridge-side waterfall/bridge
  study tourist egypt/sphinx-side egypt/sphinx

chatter child-runs who=child room=lobby after=opening
  run child lobby/middle-back max_duration=60
  run child lobby/clock max_duration=60
  run child lobby/basket-side max_duration=60

chatter child-digs who=child room=lobby after=opening
  run child jurassic/dig-side max_duration=60
  turn child jurassic/dig
  pause 4
  play child Excited

chatter student-takes-notes who=student room=lobby after=opening
  read student lobby/stairs

chatter student-goes-round who=student room=lobby after=opening
  study student egypt/scrolls-side egypt/scrolls
  study student jurassic/cases jurassic/cases

chatter visitor-sits who=visitor room=lobby after=opening
  rest visitor lobby d180

chatter grandmother-sits who=grandmother room=lobby after=opening
  rest grandmother lobby d180

chatter child-hops who=child room=lobby after=opening
  run child lobby/donations-side max_duration=60
  play child Dance

chatter child-visits-cat who=child room=lobby after=opening
  run child lobby/basket max_duration=60
  turn child lobby/basket
  play child Clap
