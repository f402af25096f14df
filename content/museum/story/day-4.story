# Day 4: Dr. Okoro and the dinosaurs. One of the eggs in the nest is not like the others.

day 4 room=jurassic
  milestone 33 coin=100
  milestone 66 hint=2
  milestone 80 coin=200 energy=30

task jurassic stars=2: Look for the big lizard
    de: Die große Echse suchen
    es: Buscar el lagarto grande
    fr: Chercher le gros lézard
  fix lobby/boards timeout=0
  at okoro jurassic/middle-side fade_in=false
  hold okoro Book
  open jurassic
  gather okoro jurassic
  okoro surprised gesture=TalkBack: Visitors! Is it Tuesday? I only popped in for my umbrella.
    de: Besuch! Ist heute Dienstag? Ich wollte nur kurz meinen Schirm holen.
    es: ¡Visitas! ¿Hoy es martes? Solo he entrado a por mi paraguas.
    fr: Des visiteurs ! On est mardi ? Je passais juste prendre mon parapluie.
  voru worried gesture=TalkWatch: Dr. Okoro? How long have you been in here?
    de: Dr. Okoro? Wie lange sind Sie schon hier drin?
    es: ¿Doctor Okoro? ¿Cuánto tiempo lleva aquí dentro?
    fr: Docteur Okoro ? Vous êtes là depuis quand ?
  okoro happy gesture=TalkShrug: Geologically speaking, no time at all!
    de: Erdgeschichtlich gesehen keine Sekunde!
    es: Geológicamente hablando, ¡nada!
    fr: À l'échelle géologique, j'arrive à l'instant !
  voru gesture=TalkClaws: We're looking for a big lizard.
    de: Wir suchen eine große Echse.
    es: Buscamos un lagarto grande.
    fr: On cherche un gros lézard.
  okoro gesture=TalkThumb: Ah! Firstly, they are not lizards. Secondly, there is one right behind you.
    de: Ah! Erstens sind es keine Echsen. Zweitens liegt eine direkt hinter Ihnen.
    es: ¡Ah! En primer lugar, no son lagartos. En segundo, tiene usted uno justo detrás.
    fr: Ah ! Primo, ce ne sont pas des lézards. Secundo, il y en a un juste derrière vous.
  turn voru jurassic/rex
  voru surprised gesture=TalkBack: Oh! Yes. That should be big enough.
    de: Oh! Ja. Die dürfte groß genug sein.
    es: ¡Oh! Sí. Con ese basta y sobra.
    fr: Oh ! Oui. Il devrait faire l'affaire.
  lean-in voru okoro padding=0.8 duration=0.8
  okoro thinking gesture=TalkFinger: Thirdly... no, it's gone.
    de: Und drittens ... nein, weg ist es.
    es: En tercer lugar... nada, se me ha ido.
    fr: Tertio... non, ça m'a échappé.
  put-away okoro

task jurassic-rubble stars=2: Clear the fallen roof
    de: Die Dachtrümmer wegräumen
    es: Retirar el techo caído
    fr: Déblayer le toit effondré
  hold barnaby Sweep
  join barnaby jurassic/rubble jurassic/rubble-work
  barnaby sad gesture=TalkUp: The roof came down the week we shut. I put a bucket under it.
    de: Das Dach ist eingestürzt, kaum dass wir zugemacht hatten. Ich habe einen Eimer druntergestellt.
    es: El techo se vino abajo la semana que cerramos. Le puse un cubo debajo.
    fr: Le toit s'est effondré la semaine de la fermeture. J'avais mis un seau dessous.
  voru surprised gesture=TalkWide: Under the whole roof?
    de: Unter das ganze Dach?
    es: ¿Debajo de todo el techo?
    fr: Sous tout le toit ?
  barnaby gesture=TalkHeart: It was my best bucket.
    de: Es war mein bester Eimer.
    es: Era mi mejor cubo.
    fr: C'était mon meilleur seau.
  clear barnaby Sweep jurassic/rubble

task jurassic-floor stars=3: Lay a floor fit for giants
    de: Einen Boden für Riesen verlegen
    es: Poner un suelo digno de gigantes
    fr: Poser un sol digne des géants
  gather okoro jurassic
  hold okoro Book
  okoro thinking gesture=TalkFinger: This floor must bear seven tonnes. Or one school outing.
    de: Dieser Boden muss sieben Tonnen aushalten. Oder einen Schulausflug.
    es: Este suelo debe aguantar siete toneladas. O una excursión escolar.
    fr: Ce sol doit supporter sept tonnes. Ou une sortie scolaire.
  voru gesture=TalkShrug: Which is worse?
    de: Was davon ist schlimmer?
    es: ¿Qué es peor?
    fr: Qu'est-ce qui est pire ?
  okoro gesture=TalkTemple: The school outing, my dear, without question. Seven tonnes do not, as a rule, skip.
    de: Der Schulausflug, meine Liebe, ohne jede Frage. Sieben Tonnen hüpfen in der Regel nicht.
    es: La excursión escolar, querida, sin lugar a dudas. Siete toneladas, por lo general, no dan saltitos.
    fr: La sortie scolaire, ma chère, sans l'ombre d'un doute. Sept tonnes, en règle générale, ne sautillent pas.
  put-away okoro
  cover jurassic/floor

also jurassic-walls stars=3: Cover the water stains
    de: Die Wasserflecken überdecken
    es: Tapar las manchas de humedad
    fr: Cacher les taches d'humidité
  set-to okoro jurassic/pterosaur
  okoro happy gesture=TalkPalms: Careful, that's Pangaea! The finest map of the ancient world. And it's still growing.
    de: Vorsicht, das ist Pangäa! Die schönste Karte der Urzeit. Und sie wächst noch.
    es: ¡Cuidado, eso es Pangea! El mejor mapa del mundo prehistórico. Y sigue creciendo.
    fr: Attention, c'est la Pangée ! La plus belle carte du monde préhistorique. Et elle grandit encore.
  find stain
  voru worried gesture=TalkWhisper: Dr. Okoro... that's damp.
    de: Dr. Okoro ... das ist ein Wasserfleck.
    es: Doctor Okoro... eso es humedad.
    fr: Docteur Okoro... c'est de l'humidité.
  okoro surprised gesture=TalkWrite: Damp? I wrote a paper on it!
    de: Ein Wasserfleck? Ich habe einen Aufsatz darüber geschrieben!
    es: ¿Humedad? ¡Le dediqué un artículo!
    fr: De l'humidité ? J'ai publié un article dessus !
  voru gesture=TalkHip: Was it well received?
    de: Kam der Aufsatz gut an?
    es: ¿Tuvo buena acogida?
    fr: Il a été bien accueilli ?
  okoro thinking gesture=TalkScratch: Oddly enough, yes, though when I come to think of it, chiefly by plumbers.
    de: Merkwürdigerweise ja, wenn auch, wie mir jetzt auffällt, vor allem bei Klempnern.
    es: Curiosamente, sí, aunque, ahora que lo pienso, sobre todo entre los fontaneros.
    fr: Curieusement, oui, encore que, maintenant que j'y pense, surtout par les plombiers.
  cover jurassic/walls

also jurassic-lamps stars=2: Light the hall
    de: Die Halle beleuchten
    es: Iluminar la sala
    fr: Éclairer la salle
  meet okoro jurassic/lamps
  choose jurassic/lamps
  # Dr. Okoro walks up to the coat stand, to which he has been talking in the dark.
  walk okoro jurassic/middle-side move_speed=1.7 timeout=0
  walk voru jurassic/middle move_speed=1.7 timeout=1.6
  turn okoro jurassic/coat-stand
  okoro happy gesture=TalkPresent: Much better! So whom have I been talking to? Ah. A coat stand.
    de: Viel besser! Mit wem habe ich denn die ganze Zeit geredet? Ah. Mit einem Garderobenständer.
    es: ¡Mucho mejor! Entonces, ¿con quién he estado hablando? Ah. Con un perchero.
    fr: C'est bien mieux ! Mais à qui parlais-je, alors ? Ah. À un portemanteau.
  okoro gesture=TalkTemple: A sound mind, mark you. Weak on the Cretaceous, but he never once interrupted.
    de: Ein kluger Kopf, wohlgemerkt. Schwach in Sachen Kreidezeit, aber er hat mich nie unterbrochen.
    es: Una gran mente, eso sí. Floja en el Cretácico, pero no me interrumpió ni una sola vez.
    fr: Un esprit solide, notez bien. Faible sur le Crétacé, mais il ne m'a jamais coupé la parole.
  voru gesture=TalkHip: I had a boss like that.
    de: So einen Chef hatte ich auch mal.
    es: Yo tuve un jefe así.
    fr: J'ai eu un patron comme ça.

text rex-name: Name the T. rex
    de: Wie soll der T. rex heißen?
    es: Ponle nombre al tiranosaurio
    fr: Donne un nom au T. rex

task jurassic-rex stars=4: Put the T. rex together
    de: Den T. rex zusammensetzen
    es: Montar el tiranosaurio
    fr: Assembler le T. rex
  # Voru and Dr. Okoro stand below the head of the T. rex, from where both can see it rise.
  join okoro jurassic/rex-head jurassic/rex-head-side
  turn okoro jurassic/rex timeout=0
  watch jurassic/rex-head/view amount=0.922 duration=0.6 timeout=0.5
  okoro gesture=TalkShrug: Three hundred bones and no instructions. Start with the corners.
    de: Dreihundert Knochen und keine Anleitung. Wir fangen mit den Ecken an.
    es: Trescientos huesos y sin instrucciones. Empecemos por las esquinas.
    fr: Trois cents os et aucune notice. Commençons par les coins.
  choose jurassic/rex
  # Voru pushes the last toe of the T. rex into its place, and this wakes it up. It towers over Voru and Dr. Okoro.
  walk voru jurassic/rex-foot move_speed=1.9
  watch jurassic/rex/view amount=0.9 duration=0.5 timeout=0
  turn voru jurassic/rex timeout=0
  play voru Heave timeout=1.9
  rouse jurassic/rex
  sound roar
  shake duration=1.5 timeout=0
  play okoro JoyHop timeout=1
  # Voru and Dr. Okoro stand on both sides of the T. rex's small arms.
  walk voru jurassic/rex-arms timeout=0
  walk okoro jurassic/rex-chin move_speed=1.7
  turn voru jurassic/rex timeout=0
  watch jurassic/rex/view amount=0.93 duration=0.8 timeout=0
  okoro happy gesture=TalkFinger: He has a species, naturally, but one cannot call a species in to tea. {Player.Name}, would you name him?
    de: Er gehört zu einer Art, gewiss, aber eine Art ruft man nicht zum Tee. {Player.Name}, weißt du einen Namen?
    es: Especie tiene, desde luego, pero a una especie no se la puede invitar a merendar. {Player.Name}, ¿le pones nombre?
    fr: Il appartient à une espèce, certes, mais on n'invite pas une espèce à prendre le thé. {Player.Name}, une idée de nom ?
  ask-name rex rex-name
  turn okoro jurassic/rex timeout=0
  watch jurassic/rex/view amount=0.93 duration=0 timeout=0
  okoro surprised gesture=TalkUp: {character.rex.name}! Why, look at him. He's every inch a {character.rex.name}.
    de: {character.rex.name}! Sehen Sie nur. Ein {character.rex.name}, wie er im Buche steht.
    es: ¡{character.rex.name}! Pero mírenlo. Es {character.rex.name} de la cabeza a la cola.
    fr: {character.rex.name} ! Mais regardez-le. C'est un {character.rex.name} jusqu'au bout des griffes.
  watch jurassic/rex/view amount=0.94 duration=2 timeout=0
  voru sad gesture=TalkSad: Magnificent. But no piece of the Lark.
    de: Prachtvoll. Aber von der Lerche keine Spur.
    es: Magnífico. Pero ni rastro de la Alondra.
    fr: Magnifique. Mais aucune trace de l'Alouette.
  watch jurassic/rex/view amount=0.943 duration=1.5 timeout=0
  okoro thinking gesture=TalkClaws: With those arms? You wouldn't give him anything to hold.
    de: Bei den Ärmchen? Dem gibt man doch nichts zum Festhalten.
    es: ¿Con esos bracitos? Nadie le confiaría nada.
    fr: Avec ces petits bras ? Personne ne lui confierait quoi que ce soit.

task jurassic-triceratops stars=3: Unveil the triceratops
    de: Den Triceratops enthüllen
    es: Destapar el triceratops
    fr: Dévoiler le tricératops
  meet barnaby jurassic/triceratops
  barnaby worried gesture=TalkHead: He's been a biceratops since I borrowed a horn for a doorstop.
    de: Er ist ein Biceratops, seit ich mir ein Horn als Türstopper geliehen habe.
    es: Es un biceratops desde que le cogí un cuerno para calzar la puerta.
    fr: C'est un bicératops depuis que je lui ai pris une corne pour caler une porte.
  voru worried gesture=TalkShrug: Which door?
    de: Welche Tür?
    es: ¿Qué puerta?
    fr: Quelle porte ?
  sound crash
  show lobby/doorstop
  barnaby gesture=TalkThumb: That one.
    de: Die da.
    es: Esa.
    fr: Celle-là.
  set lobby/doorstop 1 timeout=0.6
  choose jurassic/triceratops

also jurassic-pterosaur stars=3: Untangle the pterosaur
    de: Den Flugsaurier entwirren
    es: Desenredar el pterosaurio
    fr: Démêler le ptérosaure
  set-to cat jurassic/pterosaur
  walk voru jurassic/pterosaur-side
  choose jurassic/pterosaur
  turn cat jurassic/pterosaur
  play cat Hop
  cat surprised: Ek-ek-ek-ek!
    de: Ek-ek-ek-ek!
    es: ¡Ec-ec-ec-ec!
    fr: Ek-ek-ek-ek !
  voru gesture=TalkHips: I admire the ambition, {character.cat.name}.
    de: Deinen Ehrgeiz in Ehren, {character.cat.name}.
    es: Admiro tu ambición, {character.cat.name}.
    fr: J'admire ton ambition, {character.cat.name}.
  cat: Ek.
    de: Ek.
    es: Ec.
    fr: Ek.

# In this task, the player plays a level. The words after it must fit whether the level was won or lost, and whichever room
# it showed.
task jurassic-cases stars=3: Find the missing fossils
    de: Die vermissten Fossilien finden
    es: Encontrar los fósiles perdidos
    fr: Retrouver les fossiles égarés
  set-to okoro jurassic/cases
  okoro worried gesture=TalkHead: I put the fossils somewhere safe. Extremely safe, it turns out.
    de: Ich habe die Fossilien sicher verwahrt. Äußerst sicher, wie sich nun zeigt.
    es: Guardé los fósiles en un lugar seguro. Segurísimo, por lo visto.
    fr: J'ai mis les fossiles en lieu sûr. Extrêmement sûr, semble-t-il.
  voru happy gesture=TalkAfar: {Player.Name}, would you look around?
    de: {Player.Name}, siehst du dich mal um?
    es: {Player.Name}, ¿echas un vistazo?
    fr: {Player.Name}, tu jettes un œil ?
  Core.StartCoreGame
  lean-in voru okoro duration=0.5
  okoro happy gesture=TalkTemple: You can stop looking, {Player.Name}! The fossils were in my other hat.
    de: Du kannst aufhören zu suchen, {Player.Name}! Die Fossilien waren in meinem anderen Hut.
    es: ¡Ya puedes dejar de buscar, {Player.Name}! Los fósiles estaban en mi otro sombrero.
    fr: Tu peux arrêter de chercher, {Player.Name} ! Les fossiles étaient dans mon autre chapeau.
  voru surprised gesture=TalkCount: All of them?
    de: Alle?
    es: ¿Todos?
    fr: Tous ?
  okoro thinking gesture=TalkScratch: It would account, now you mention it, for the headaches.
    de: Das würde, jetzt, wo Sie es sagen, auch die Kopfschmerzen erklären.
    es: Eso explicaría, ahora que lo dice, los dolores de cabeza.
    fr: Cela expliquerait d'ailleurs, maintenant que vous le dites, mes maux de tête.
  choose jurassic/cases

task jurassic-ferns stars=2: Grow a primeval forest
    de: Einen Urwald pflanzen
    es: Plantar un bosque prehistórico
    fr: Faire pousser une forêt préhistorique
  meet juniper jurassic/ferns
  choose jurassic/ferns
  turn juniper jurassic/triceratops timeout=0
  juniper gesture=TalkWhisper: Don't look now, dears, but the one with the horns is a vegetarian.
    de: Nicht hinsehen, ihr Lieben, aber der mit den Hörnern ist Vegetarier.
    es: No miréis ahora, queridos, pero el de los cuernos es vegetariano.
    fr: Ne vous retournez pas, mes chéries, mais celui avec les cornes est végétarien.
  voru gesture=TalkHip: So are you.
    de: Du doch auch.
    es: Y tú también.
    fr: Toi aussi.
  juniper worried gesture=TalkHush: Shh! Not in front of the plants.
    de: Pst! Nicht vor den Pflanzen.
    es: ¡Chsss! Delante de las plantas, no.
    fr: Chut ! Pas devant les plantes.

also jurassic-volcano stars=2: Wake the volcano
    de: Den Vulkan wecken
    es: Despertar el volcán
    fr: Réveiller le volcan
  join inspector jurassic/crater jurassic/lamps-side
  hold inspector Clipboard
  choose jurassic/volcano
  sound crash
  shake
  watch jurassic/crater+jurassic/lamps-side amount=0.94 duration=0.5 timeout=0
  inspector gesture=TalkFinger: Have you a permit for that? The valve behind it sticks. I should imagine.
    de: Haben Sie dafür eine Genehmigung? Das Ventil dahinter klemmt. Nehme ich an.
    es: ¿Tiene permiso para eso? La válvula de detrás se atasca. Me imagino.
    fr: Vous avez une autorisation pour ça ? La vanne, derrière, se coince. J'imagine.
  exit inspector jurassic/door
  pause 1.3
  Camera.PanToCharacters character1=voru padding=1.2 duration=1.5 timeout=0
  voru thinking gesture=TalkChin: {Player.Name}, do you smell violets?
    de: {Player.Name}, riechst du auch Veilchen?
    es: {Player.Name}, ¿a ti también te huele a violetas?
    fr: {Player.Name}, ça ne sent pas la violette ?

task jurassic-dig stars=2: Set up a kids' dig site
    de: Eine Grabungsstätte für Kinder anlegen
    es: Crear una excavación para niños
    fr: Créer un coin fouilles pour les enfants
  meet okoro jurassic/dig
  choose jurassic/dig
  turn okoro jurassic/dig
  play okoro Paint timeout=2.6
  okoro happy gesture=Paint: The children may have a turn when I've finished.
    de: Die Kinder sind dran, wenn ich fertig bin.
    es: Los niños podrán jugar cuando yo termine.
    fr: Les enfants auront leur tour quand j'aurai fini.
  voru gesture=TalkWatch: When will that be?
    de: Und wann ist das?
    es: ¿Y cuándo será eso?
    fr: Et ce sera quand ?
  okoro thinking gesture=TalkShrug: Hard to say. My last dig took eleven years and turned out, on closer inspection, to be a bus stop.
    de: Schwer zu sagen. Meine letzte Grabung dauerte elf Jahre und war, bei näherer Betrachtung, eine Bushaltestelle.
    es: No sabría decirle. Mi última excavación duró once años y resultó ser, bien mirado, una parada de autobús.
    fr: Difficile à dire. Ma dernière fouille a duré onze ans et c'était, à y regarder de plus près, un arrêt de bus.

also jurassic-bench stars=1: Add a seat for tired parents
    de: Eine Bank für müde Eltern aufstellen
    es: Poner un banco para padres cansados
    fr: Installer un banc pour les parents fatigués
  hold barnaby Label
  join barnaby jurassic/bench-side jurassic/bench
  choose jurassic/bench
  sit barnaby jurassic d180
  barnaby labelled gesture=TalkFinger: If I sit here too long, don't let him label me.
    de: Wenn ich hier zu lange sitze, passt auf, dass er mir kein Schild anklebt.
    es: Si me quedo mucho rato sentado, no dejéis que me ponga una etiqueta.
    fr: Si je reste assis ici trop longtemps, ne le laissez pas me coller une étiquette.
  voru gesture=TalkTemple: Too late. There's a label on your cap. It says "recent".
    de: Zu spät. An deiner Mütze klebt schon ein Schild: „neuzeitlich“.
    es: Demasiado tarde. Ya llevas una etiqueta en la gorra: «reciente».
    fr: Trop tard. Tu as déjà une étiquette sur ta casquette : « récent ».
  barnaby labelled gesture=TalkHeart: That's the kindest thing anyone's said in years.
    de: Etwas so Nettes hat seit Jahren keiner über mich gesagt.
    es: Hacía años que nadie me decía algo tan bonito.
    fr: On ne m'avait rien dit d'aussi gentil depuis des années.
  put-away barnaby
  get-up barnaby jurassic/bench

task jurassic-nest id=664017608 stars=3: Tidy the nest
    de: Das Nest aufräumen
    es: Ordenar el nido
    fr: Ranger le nid
  set-to okoro jurassic/nest
  turn okoro jurassic/nest timeout=0
  okoro thinking gesture=TalkCount: Six eggs. The catalogue says five. And this one, which is most unusual for the period, has a hinge.
    de: Sechs Eier. Im Katalog stehen fünf. Und dieses hat, was für die Epoche höchst ungewöhnlich ist, ein Scharnier.
    es: Seis huevos. El catálogo dice cinco. Y este, cosa rarísima en la época, tiene una bisagra.
    fr: Six œufs. Le catalogue en compte cinq. Et celui-ci, chose rarissime pour l'époque, a une charnière.
  find spring
  lean-in voru okoro padding=0.9 duration=0.2
  voru surprised gesture=TalkFly: The Lark's spring! Pip's drawn it going ping. And then a lot of rain.
    de: Die Sprungfeder der Lerche! Pip hat gemalt, wie sie „pling“ macht. Und dann ganz viel Regen.
    es: ¡El muelle de la Alondra! Pip lo ha dibujado haciendo «ping». Y luego, mucha lluvia.
    fr: Le ressort de l'Alouette ! Pip l'a dessiné en train de faire « boing ». Et puis beaucoup de pluie.
  choose jurassic/nest

text professor-header: Missing Professor Found in Museum
    de: Vermisster Professor im Museum gefunden
    es: Hallan en el museo al profesor desaparecido
    fr: Le professeur disparu était au musée
text professor-subheader: He had popped in for his umbrella
    de: Er wollte nur kurz seinen Schirm holen
    es: Había entrado a por su paraguas
    fr: Il passait juste prendre son parapluie
text professor-body: The search party, which set out nine years ago, is still missing.
    de: Der Suchtrupp, der vor neun Jahren aufbrach, wird weiterhin vermisst.
    es: El equipo de búsqueda, que salió hace nueve años, sigue desaparecido.
    fr: L'équipe de recherche, partie il y a neuf ans, reste introuvable.

task end-of-day-4 id=104 stars=0: End the Day
  evening jurassic
  join barnaby jurassic/bench-side jurassic/bench
  sit barnaby jurassic d180 timeout=0
  evening-paper professor jurassic
  lean-in voru barnaby duration=0.5
  voru thinking gesture=TalkUp: But why would Pip draw rain? Indoors?
    de: Aber warum malt Pip Regen? Im Haus?
    es: Pero ¿por qué iba Pip a dibujar lluvia? ¿Bajo techo?
    fr: Mais pourquoi Pip aurait dessiné de la pluie ? À l'intérieur ?
  barnaby sad gesture=TalkSad: That's the waterfall. I always went there for a cry. Nobody hears you.
    de: Das ist der Wasserfall. Da bin ich immer zum Weinen hingegangen. Hört ja keiner.
    es: Es la cascada. Yo siempre iba allí a llorar. No te oye nadie.
    fr: Ça, c'est la cascade. J'allais toujours y pleurer. Là-bas, personne n'entend.
  walk voru jurassic/comfort move_speed=0.8
  face voru barnaby
  lean-in voru barnaby padding=0.6
  voru sad gesture=TalkHeart: Oh, Barnaby.
    de: Ach, Barnaby.
    es: Ay, Barnaby.
    fr: Oh, Barnaby.
  barnaby gesture=TalkFinger: Only on Tuesdays.
    de: Nur dienstags.
    es: Solo los martes.
    fr: Seulement le mardi.
  next-morning barnaby jurassic/middle-side jurassic/door jurassic/middle

chatter okoro-umbrella who=okoro room=jurassic after=jurassic
  to-us okoro
  okoro: Now, what did I come in for?
    de: Was wollte ich hier noch gleich?
    es: ¿A qué había venido yo?
    fr: Voyons, qu'est-ce que j'étais venu chercher ?

chatter okoro-rex who=okoro room=jurassic after=jurassic-rex
  walk okoro jurassic/rex-side
  okoro: You don't look a day over sixty million.
    de: Sechzig Millionen Jahre? Sieht man dir gar nicht an.
    es: No aparentas más de sesenta millones de años.
    fr: On ne te donnerait pas plus de soixante millions d'années.
