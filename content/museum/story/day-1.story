# Day 1: Voru has seven days to save the museum. A cat moves in, and a wing of the Lark is found. The Lark is a golden
# clockwork bird.

day 1 room=lobby
  milestone 50 coin=50
  milestone 80 coin=100 hint=1

scene arrival: Arrive at the museum
    de: Im Museum ankommen
    es: Llegar al museo
    fr: Arriver au musée
  music lobby
  at barnaby lobby/tile fade_in=false
  hold barnaby Broom
  Camera.ZoomOnObject object=lobby/tile amount=1 duration=0.1 timeout=0
  turn barnaby lobby/tile timeout=0
  Ui.Close element=TextTransitionAfterIntro
  play barnaby Sweep timeout=1.1
  Camera.ZoomOnWaypoint waypoint=lobby/tile amount=0.93 duration=4 timeout=0
  barnaby gesture=Sweep: Fifty years without a visitor, and today somebody's coming. I've swept the good tile.
    de: Fünfzig Jahre kein Besuch, und heute kommt jemand. Ich habe die gute Fliese gefegt.
    es: Cincuenta años sin visitas, y hoy viene alguien. He barrido la baldosa buena.
    fr: Cinquante ans sans un visiteur, et voilà que quelqu'un vient. J'ai balayé le seul beau carreau.
  # The camera moves from the one clean tile to the dirty rest of the floor.
  Camera.ZoomOnWaypoint waypoint=lobby/middle amount=0.74 duration=3.5 timeout=0
  barnaby worried gesture=TalkWatch: She was due at nine. I expect she's looking for her keys.
    de: Um neun wollte sie da sein. Bestimmt sucht sie noch ihre Schlüssel.
    es: Tenía que llegar a las nueve. Seguro que está buscando las llaves.
    fr: Elle devait être là à neuf heures. Je parie qu'elle cherche ses clés.
  # The tutorial `lesson 1` starts the first level. It shows the same text, but only until the loading screen covers it. So
  # the player gets time to read it here.
  screen TextTransition "TextTransition?text=Meanwhile, in Voru's apartment...&duration=10"
  pause 2.5
  lesson 1

text your-name: What is your name?
    de: Wie heißt du?
    es: ¿Cómo te llamas?
    fr: Comment t'appelles-tu ?

task lobby-rubbish id=1 stars=3: Clear the entrance
    de: Den Eingang freiräumen
    es: Despejar la entrada
    fr: Dégager l'entrée
  at barnaby lobby/middle fade_in=false
  hold barnaby Broom
  at voru lobby/door fade_in=false
  face barnaby voru
  walk voru lobby/middle-side move_speed=1.2
  to-us voru
  voru happy gesture=TalkWide: Come in, come in! Welcome to Larkmoor Museum. It creaks, it leaks, and it's all ours.
    de: Nur herein! Willkommen im Larkmoor-Museum. Es knarrt, es tropft, und es gehört ganz uns.
    es: ¡Pasa, pasa! Este es el Museo Larkmoor. Cruje, gotea y es todo nuestro.
    fr: Entre, entre ! Bienvenue au musée Larkmoor. Ça grince, ça fuit, et c'est rien qu'à nous.
  barnaby sad gesture=TalkSad: Ours for seven days. Then the council turns it into a car park.
    de: Sieben Tage lang gehört es uns. Dann macht die Stadt einen Parkplatz daraus.
    es: Es nuestro durante siete días. Luego el ayuntamiento lo convierte en un aparcamiento.
    fr: À nous pour sept jours. Après, la mairie en fait un parking.
  voru gesture=TalkPresent: Not if we pass the inspection. Barnaby, I've brought a friend who can find anything.
    de: Nicht, wenn wir die Inspektion bestehen. Barnaby, ich habe jemanden dabei, der alles findet.
    es: Si pasamos la inspección, no. Barnaby, traigo a alguien que lo encuentra todo.
    fr: Pas si l'inspection se passe bien. Barnaby, je t'amène quelqu'un qui retrouve tout.
  ask-name player your-name
  barnaby gesture=TalkDown: You can find anything, {Player.Name}? Then find me the floor.
    de: Du findest alles, {Player.Name}? Dann finde mir mal den Fußboden.
    es: ¿Lo encuentras todo, {Player.Name}? Pues encuéntrame el suelo.
    fr: Tu sais tout trouver, {Player.Name} ? Alors retrouve-moi le sol.
  # The camera cuts to Voru and Barnaby, who already stand beside the rubbish with their tools.
  leave voru fade_out=false
  leave barnaby fade_out=false
  at voru lobby/lumber look_at_object=lobby/lumber fade_in=false
  at barnaby lobby/rubbish-work look_at_object=lobby/rubbish fade_in=false
  hold voru Spade
  hold barnaby Broom
  frame barnaby voru duration=0 timeout=0
  # The two heaps of rubbish get smaller while Voru and Barnaby work on them.
  play voru Dig timeout=0
  toil barnaby Sweep lobby/rubbish timeout=1.3
  set lobby/rubbish 2 timeout=0
  pause 0.2
  set lobby/lumber 2 timeout=0
  pause 1
  set lobby/rubbish 1 timeout=0
  pause 0.35
  fix lobby/lumber
  pause 0.8
  # The camera cuts to Barnaby, who unrolls a carpet.
  leave voru fade_out=false
  leave barnaby fade_out=false
  at voru lobby/carpet-side look_at_object=lobby/carpet fade_in=false
  at barnaby lobby/carpet-end look_at_object=lobby/carpet fade_in=false
  Camera.ZoomOnWaypoint waypoint=lobby/carpet-end+lobby/middle-back amount=0.91 duration=0 timeout=0
  fix lobby/carpet timeout=0
  play barnaby Unroll timeout=2
  walk voru lobby/middle-side move_speed=1.4 timeout=0
  walk barnaby lobby/middle move_speed=1.4
  face voru barnaby
  turn barnaby lobby/tile timeout=0
  pause 0.6
  barnaby happy gesture=TalkBend: There you are, floor. You've aged.
    de: Da bist du ja, Fußboden. Alt bist du geworden.
    es: Ahí estás, suelo. Has envejecido.
    fr: Te voilà, le sol. Tu as vieilli.
  to-us voru
  play voru Clap timeout=0
  lesson 2

# The tutorial goes on to show how to earn stars. So this task must cost more stars than the player has left from the first
# level.
task lobby-desk id=2 stars=4: Set up a ticket desk
    de: Eine Kasse aufstellen
    es: Montar la taquilla
    fr: Installer la billetterie
  meet barnaby lobby/desk
  turn barnaby lobby/desk
  barnaby worried gesture=TalkPalms: Don't lift that sheet. It's what holds the desk up.
    de: Heb bloß das Laken nicht hoch. Es hält den Tresen zusammen.
    es: No levantes la sábana. Es lo que sostiene el mostrador.
    fr: Ne soulève pas ce drap. C'est lui qui fait tenir le comptoir.
  voru gesture=TalkHeart: My gran sold tickets here. Which desk would she like, {Player.Name}?
    de: Hier hat meine Oma Karten verkauft. Welcher Tresen würde ihr gefallen, {Player.Name}?
    es: Aquí vendía entradas mi abuela. ¿Qué mostrador le gustaría, {Player.Name}?
    fr: Ma mamie vendait les billets ici. Quel comptoir lui plairait, {Player.Name} ?
  fix lobby/desk-rug timeout=0
  choose lobby/desk
  # Voru walks to the place behind the desk, where her grandmother used to sit.
  walk voru lobby/hideout move_speed=1.6 timeout=1.2
  to-us voru
  voru happy gesture=JoyHug: She'd love it! If you change your mind, just press and hold it.
    de: Sie wäre begeistert! Wenn du es dir anders überlegst, halte einfach den Finger darauf.
    es: ¡Le encantaría! Si cambias de idea, mantenlo pulsado.
    fr: Elle adorerait ! Si tu changes d'avis, maintiens simplement le doigt dessus.

task lobby-floor stars=1: Lay a new floor
    de: Einen neuen Boden verlegen
    es: Poner un suelo nuevo
    fr: Poser un nouveau sol
  # Barnaby stands on the old tiles that he talks about, and not on the carpet.
  join barnaby lobby/middle-side lobby/middle
  barnaby sad gesture=TalkHeart: I knew every crack by name.
    de: Ich kannte jeden Riss beim Namen.
    es: Conocía cada grieta por su nombre.
    fr: Je connaissais chaque fissure par son nom.
  voru gesture=TalkPlate: Would you like to say goodbye?
    de: Möchtest du dich verabschieden?
    es: ¿Quieres despedirte?
    fr: Tu veux leur dire adieu ?
  turn barnaby lobby/tile timeout=0
  barnaby sad gesture=Pet: Goodbye, Agnes. Goodbye, Big Agnes.
    de: Leb wohl, Agnes. Leb wohl, Große Agnes.
    es: Adiós, Agnes. Adiós, Agnes la Grande.
    fr: Adieu, Agnès. Adieu, Grande Agnès.
  set lobby/tile 1 timeout=0
  cover lobby/floor
  stir lobby/basket timeout=0.45
  sound meow
  turn voru lobby/basket timeout=0
  turn barnaby lobby/basket timeout=0
  pause 0.6
  # Voru and Barnaby run to the box from which the sound came, and the camera moves with them.
  run voru lobby/box timeout=0
  run barnaby lobby/onlooker timeout=0
  Camera.ZoomOnWaypoint waypoint=lobby/box+lobby/box/seat amount=0.96 duration=1.2 timeout=1
  run voru lobby/box
  run barnaby lobby/onlooker
  turn voru lobby/basket timeout=0
  turn barnaby lobby/basket
  stir lobby/basket timeout=1.2
  voru surprised gesture=TalkDown: Did that cardboard box just sneeze?
    de: Hat der Karton da gerade geniest?
    es: ¿Esa caja de cartón acaba de estornudar?
    fr: Ce carton vient d'éternuer, ou je rêve ?
  barnaby surprised gesture=TalkEar: Agnes?
    de: Agnes?
    es: ¿Agnes?
    fr: Agnès ?

text cat-name: Name the cat
    de: Wie heißt der Kater?
    es: Ponle nombre al gato
    fr: Donne un nom au chat

# The cat says nothing before the player has given it a name, because its name appears beside its portrait.
task cat id=3 stars=1: Find out who sneezed
    de: Herausfinden, wer geniest hat
    es: Averiguar quién ha estornudado
    fr: Découvrir qui a éternué
  at voru lobby/box fade_in=false
  turn voru lobby/basket timeout=0
  # The camera shows Voru and the box from nearby.
  Camera.PanToCharacters character1=voru padding=0.8 duration=0.1 timeout=0
  Camera.PanToWaypoint waypoint=lobby/lap duration=0.1 timeout=0.4
  stir lobby/basket timeout=1
  voru surprised gesture=TalkBend: Bless you.
    de: Gesundheit.
    es: Salud.
    fr: À tes souhaits.
  # The cat bursts out of the box at the moment when the box lands on the floor.
  stir lobby/basket timeout=0.76
  set lobby/basket 5 timeout=0
  at cat lobby/box/seat fade_in=false
  play cat BurstOut timeout=0
  # From this position, the camera shows the cat where the window that asks for its name doesn't cover it.
  Camera.ZoomOnWaypoint waypoint=lobby/box+lobby/box/seat amount=0.96 duration=0.6 timeout=0
  sound meow
  play voru TalkBack timeout=0
  pause 1
  play cat RequestAttention timeout=1.8
  voru happy gesture=TalkWrite: Our first visitor! He'll need a name for the guest book.
    de: Unser erster Besucher! Fürs Gästebuch braucht er einen Namen.
    es: ¡Nuestro primer visitante! Necesita un nombre para el libro de visitas.
    fr: Notre premier visiteur ! Il lui faut un nom pour le livre d'or.
  ask-name cat cat-name
  voru happy gesture=TalkClasp: {character.cat.name}! Of course. He couldn't be anybody else.
    de: {character.cat.name}! Natürlich. Wie sollte er auch sonst heißen?
    es: ¡{character.cat.name}! Claro. No podía llamarse de otra manera.
    fr: {character.cat.name} ! Évidemment. Il a une tête à s'appeler comme ça.
  walk cat lobby/lap
  face cat voru
  face voru cat
  # Voru kneels down to stroke the cat.
  play cat RollOver timeout=0
  play voru Pet timeout=4.4
  voru thinking gesture=TalkChin: You're very round for a stray, {character.cat.name}. Who's been feeding you?
    de: Für einen Streuner bist du ganz schön rund, {character.cat.name}. Wer füttert dich denn?
    es: Estás muy redondo para ser un gato callejero, {character.cat.name}. ¿Quién te da de comer?
    fr: Tu es bien rond pour un chat errant, {character.cat.name}. Qui te nourrit ?
  cat: Mrrp?
    de: Mrrp?
    es: ¿Mrrr?
    fr: Mrrou ?

task lobby-basket stars=1: Give the cat a bed
    de: Dem Kater ein Bett geben
    es: Darle una cama al gato
    fr: Offrir un lit au chat
  # At this waypoint, the cat is not covered by the title of the design that the player chooses.
  join cat lobby/basket lobby/clock-side
  voru gesture=TalkPresent: Find him something grand, {Player.Name}. He lives in a museum now.
    de: Such ihm etwas Vornehmes aus, {Player.Name}. Er wohnt jetzt im Museum.
    es: Búscale algo elegante, {Player.Name}. Ahora vive en un museo.
    fr: Trouve-lui quelque chose de chic, {Player.Name}. Il habite un musée, maintenant.
  choose lobby/basket
  turn voru lobby/basket timeout=0
  Character.TweenTo character=cat waypoint=lobby/box/seat duration=0.6
  to-us cat
  play cat Stretch timeout=1
  voru gesture=TalkWhisper: He misses the box. But he's being brave about it.
    de: Er vermisst den Karton. Aber er trägt es mit Fassung.
    es: Echa de menos la caja, pero lo lleva con dignidad.
    fr: Son carton lui manque. Mais il reste digne.
  cat: ...Sniff.
    de: ... Schnief.
    es: ...Snif.
    fr: ... Snif.
  Character.TweenTo character=cat waypoint=lobby/basket-side duration=0.5

also lobby-walls stars=2: Redo the walls
    de: Die Wände renovieren
    es: Renovar las paredes
    fr: Refaire les murs
  set-to barnaby lobby/mould
  turn voru lobby/mould timeout=0
  voru thinking gesture=TalkChin: What an unusual pattern. Is it ferns?
    de: Was für ein ungewöhnliches Muster. Sind das Farne?
    es: Qué estampado tan curioso. ¿Son helechos?
    fr: Quel motif original. Ce sont des fougères ?
  barnaby gesture=TalkPockets: It's mould.
    de: Das ist Schimmel.
    es: Es moho.
    fr: C'est de la moisissure.
  frame voru barnaby timeout=0
  voru worried gesture=TalkWhisper: I think it's listening.
    de: Ich glaube, er hört zu.
    es: Creo que nos está escuchando.
    fr: Je crois qu'il nous écoute.
  barnaby gesture=TalkCap: It's always been very polite.
    de: Höflich war er immer.
    es: Siempre ha sido muy educado.
    fr: Il a toujours été très poli.
  set lobby/mould 1 timeout=0
  cover lobby/walls

task lobby-lamps stars=2: Let there be light
    de: Es werde Licht
    es: Hágase la luz
    fr: Que la lumière soit
  set-to barnaby lobby/lamps
  hold voru Clipboard
  # It gets dark while Voru and Barnaby talk, and it stays evening until the end of the day.
  Core.SetRoomLightness room=lobby lightness=0.5 duration=3 timeout=0
  barnaby gesture=TalkShrug: I gave up on light bulbs years ago. It seemed kinder.
    de: Die Glühbirnen habe ich vor Jahren aufgegeben. Es schien mir barmherziger.
    es: Dejé de cambiar las bombillas hace años. Me pareció más piadoso.
    fr: J'ai renoncé aux ampoules il y a des années. C'était plus charitable.
  choose lobby/lamps
  light lobby 0.85
  pause 1.3
  turn voru lobby/lamps timeout=0
  barnaby worried gesture=TalkHead: Oh dear. Now we can see the rest.
    de: Oje. Jetzt sieht man den Rest.
    es: Ay, madre. Ahora se ve todo lo demás.
    fr: Aïe. Maintenant, on voit le reste.
  frame voru barnaby timeout=0
  voru happy gesture=TalkFists: Good! I'll get a longer list.
    de: Gut! Ich hole eine längere Liste.
    es: ¡Bien! Voy a por una lista más larga.
    fr: Parfait ! Je vais chercher une liste plus longue.
  put-away voru

also lobby-bench stars=2: Replace the bench
    de: Die Bank ersetzen
    es: Cambiar el banco
    fr: Remplacer le banc
  join barnaby lobby/old-bench-side lobby/old-bench
  turn barnaby lobby/bench timeout=0
  barnaby gesture=TalkUp: The last man who sat there left by the skylight.
    de: Der Letzte, der da saß, hat uns durchs Oberlicht verlassen.
    es: El último que se sentó ahí salió por la claraboya.
    fr: Le dernier qui s'est assis là est ressorti par la verrière.
  voru surprised gesture=TalkHead: Was he all right?
    de: Ist ihm etwas passiert?
    es: ¿Se hizo daño?
    fr: Il s'en est remis ?
  barnaby gesture=Wave: He waves when he flies over.
    de: Er winkt immer, wenn er vorbeifliegt.
    es: Nos saluda cada vez que pasa volando.
    fr: Il nous fait coucou quand il nous survole.
  choose lobby/bench
  sit barnaby lobby d180 timeout=0.7
  # Voru walks up to Barnaby, and the camera shows both from nearby.
  walk voru lobby/bench
  lean-in voru barnaby padding=0.6 duration=0.8
  barnaby happy gesture=TalkUp: I'd forgotten you could sit down without going up.
    de: Ich hatte ganz vergessen, dass man sich hinsetzen kann, ohne abzuheben.
    es: Había olvidado que uno puede sentarse sin salir volando.
    fr: J'avais oublié qu'on pouvait s'asseoir sans décoller.
  frame voru barnaby timeout=0
  # Voru steps aside, so that Barnaby has room to get up.
  walk voru lobby/bench-side timeout=0
  get-up barnaby lobby/bench

task lobby-plinth stars=2: Polish the empty plinth
    de: Den leeren Sockel polieren
    es: Pulir el pedestal vacío
    fr: Astiquer le socle vide
  meet barnaby lobby/plinth
  barnaby sad gesture=TalkPresent: The Lark stood here. Clockwork. Sang every morning when we opened.
    de: Hier stand die Lerche. Ein Aufziehvogel. Hat jeden Morgen gesungen, wenn wir aufmachten.
    es: Aquí estaba la Alondra. Un pájaro de cuerda. Cantaba cada mañana al abrir.
    fr: C'est là que se tenait l'Alouette. Un automate. Elle chantait chaque matin à l'ouverture.
  photograph old-lark
  voru moved gesture=TalkSleep: My gran hummed me her song at bedtime. She always fell asleep before the end.
    de: Meine Oma hat mir ihr Lied zum Einschlafen gesummt. Aber vor dem Schluss ist sie jedes Mal selbst eingeschlafen.
    es: Mi abuela me tarareaba su canción al acostarme. Siempre se dormía ella antes del final.
    fr: Ma mamie me fredonnait sa chanson au coucher. C'est toujours elle qui s'endormait avant la fin.
  lean-in voru barnaby
  voru sad gesture=TalkElbow: I'd give anything to know how it ends.
    de: Ich würde alles dafür geben, den Schluss zu hören.
    es: Daría lo que fuera por saber cómo termina.
    fr: Je donnerais tout pour savoir comment ça finit.
  barnaby sad gesture=TalkSad: One Monday she was gone. By Friday we were shut.
    de: Eines Montags war sie weg. Am Freitag haben wir dichtgemacht.
    es: Un lunes desapareció. El viernes ya habíamos cerrado.
    fr: Un lundi, elle a disparu. Le vendredi, on fermait.
  walk voru lobby/plinth-front
  turn voru lobby/plinth
  play voru Wipe timeout=2.2
  fix lobby/plinth
  lean-in voru barnaby padding=0.8 duration=1.2
  play voru Rummage timeout=1.2
  voru surprised gesture=TalkDown: Wait. There's something under the base!
    de: Moment. Da steckt etwas unterm Sockel!
    es: Un momento. ¡Hay algo debajo de la base!
    fr: Attendez. Il y a quelque chose sous le socle !
  find wing
  barnaby moved gesture=TalkMoved: That's her wing. I dusted it every morning. Mostly to say hello.
    de: Das ist ihr Flügel. Den habe ich jeden Morgen abgestaubt. Eigentlich nur, um guten Tag zu sagen.
    es: Es su ala. Le quitaba el polvo cada mañana. Más que nada, por saludar.
    fr: C'est son aile. Je l'époussetais chaque matin. Surtout pour lui dire bonjour.
  voru thinking gesture=TalkScratch: And who's Pip? Somebody who draws very sorry birds.
    de: Und wer ist Pip? Jemand, der sehr zerknirschte Vögel malt.
    es: ¿Y quién es Pip? Alguien que dibuja unos pájaros muy tristes.
    fr: Et qui est Pip ? Quelqu'un qui dessine des oiseaux tout penauds.

text light-header: Light Seen in Museum
    de: Licht im Museum gesichtet
    es: Avistan una luz en el museo
    fr: Lumière suspecte au musée
text light-subheader: Council blames the moon
    de: Stadtrat verdächtigt den Mond
    es: El ayuntamiento culpa a la luna
    fr: La mairie accuse la lune
text light-body: Neighbours also report sweeping. "It will pass," said a spokesman for the car park.
    de: Anwohner wollen auch Fegen gehört haben. „Das geht vorbei“, sagt ein Sprecher des Parkplatzes.
    es: Los vecinos dicen haber oído barrer. «Ya se les pasará», afirma un portavoz del aparcamiento.
    fr: Des voisins auraient aussi entendu quelqu'un balayer. « Ça leur passera », assure un porte-parole du parking.

task end-of-day-1 id=101 stars=0: End the Day
    de: Den Tag beenden
    es: Terminar el día
    fr: Finir la journée
  evening lobby
  meet barnaby lobby/lamps
  barnaby worried gesture=TalkHead: We're in the evening paper. And it's not the obituaries.
    de: Wir stehen im Abendblatt. Und nicht bei den Nachrufen.
    es: Salimos en el periódico. Y no en las esquelas.
    fr: On est dans le journal du soir. Et pas à la rubrique nécrologique.
  evening-paper light lobby
  voru thinking gesture=TalkTemple: If one wing is still here, the rest of her may be too.
    de: Wenn ein Flügel noch hier ist, dann vielleicht auch der Rest.
    es: Si un ala sigue aquí, puede que el resto también.
    fr: Si une aile est encore ici, le reste y est peut-être aussi.
  barnaby gesture=TalkCap: Good night, then. And pay no mind to the whistling.
    de: Dann gute Nacht. Und achtet nicht auf das Pfeifen.
    es: Buenas noches, pues. Y no hagáis caso a los silbidos.
    fr: Bonne nuit, alors. Et ne faites pas attention aux sifflements.
  sound whistler
  pause 1.5
  voru surprised gesture=TalkEar: The what?
    de: Was für ein Pfeifen?
    es: ¿Los qué?
    fr: Les quoi ?
  next-morning barnaby lobby/middle garden/prints-side lobby/middle-side

chatter voru-plans who=voru room=lobby after=lobby-desk until=end-of-day-1
  walk voru lobby/desk
  to-us voru
  voru: Seven days. I've had library books for longer.
    de: Sieben Tage. So manches Büchereibuch hatte ich länger.
    es: Siete días. He tardado más en devolver un libro a la biblioteca.
    fr: Sept jours. J'ai gardé des livres de la bibliothèque plus longtemps que ça.

chatter voru-list who=voru room=lobby after=lobby-desk
  to-us voru
  voru: First on my list: find my list.
    de: Punkt eins auf meiner Liste: Liste finden.
    es: Lo primero de mi lista: encontrar la lista.
    fr: En tête de ma liste : retrouver ma liste.

chatter barnaby-dust who=barnaby room=lobby after=lobby-desk
  walk barnaby lobby/stairs-side
  to-us barnaby
  barnaby: Dust. It always comes home.
    de: Staub. Er findet immer heim.
    es: El polvo siempre vuelve a casa.
    fr: La poussière revient toujours au bercail.

chatter cat-hungry who=cat room=lobby after=cat
  walk cat lobby/basket-side
  to-us cat
  cat: Meow.
    de: Miau.
    es: Miau.
    fr: Miaou.
