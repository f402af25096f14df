# Day 3: Juniper, the gardener, and the front garden. The Lark's key lies in the fountain, and the town takes notice of the
# museum.

day 3 room=garden
  milestone 33 coin=75
  milestone 66 energy=30
  milestone 80 coin=150 flashlight=1

task garden stars=2: Follow the footprints outside
    de: Den Spuren nach draußen folgen
    es: Seguir las huellas hasta el jardín
    fr: Suivre les traces dehors
  at juniper garden/corner fade_in=false
  hold juniper WaterPlants
  open garden
  join juniper garden/middle-side garden/middle
  turn juniper garden/gerald
  juniper happy gesture=WaterPlants: Chin up, Gerald, help is here! Oh, hello. I'm Juniper. Gerald's the thistle.
    de: Kopf hoch, Gerald, Hilfe ist da! Oh, hallo. Ich bin Juniper. Gerald ist die Distel.
    es: ¡Ánimo, Gerald, que ya llega la ayuda! Ah, hola. Soy Juniper. Gerald es el cardo.
    fr: Courage, Gerald, voilà du renfort ! Oh, bonjour. Moi, c'est Juniper. Gerald, c'est le chardon.
  voru thinking gesture=TalkChin: You don't happen to whistle at midnight?
    de: Du pfeifst nicht zufällig um Mitternacht?
    es: ¿No serás tú quien silba a medianoche, por casualidad?
    fr: Tu ne sifflerais pas à minuit, par hasard ?
  juniper surprised gesture=TalkDown: And wake the daisies? Never. But somebody trod on poor Beatrice last night.
    de: Und die Gänseblümchen wecken? Niemals. Aber letzte Nacht ist jemand auf die arme Beate getreten.
    es: ¿Y despertar a las margaritas? Jamás. Pero anoche alguien pisó a la pobre Beatrice.
    fr: Et réveiller les pâquerettes ? Jamais. Mais cette nuit, quelqu'un a marché sur la pauvre Béatrice.

task garden-brambles stars=2: Cut back the brambles
    de: Die Brombeeren zurückschneiden
    es: Cortar las zarzas
    fr: Couper les ronces
  hold juniper Saw
  join juniper garden/middle garden/brambles-work
  juniper gesture=TalkBend: Now, who's had a growth spurt? Yes, you have. Yes, you have. Hold still.
    de: Na, wer ist denn da so groß geworden? Ja, du. Ja, du! Stillhalten.
    es: A ver, ¿quién ha pegado un estirón? Tú, sí, tú. Claro que sí. Y ahora, quietecita.
    fr: Alors, qui est-ce qui a poussé d'un coup ? Mais oui, c'est toi. Mais oui. Ne bouge plus.
  clear juniper Saw garden/brambles
  pause 0.9
  find wool
  put-away juniper
  juniper thinking gesture=TalkPresent: Look what she was holding, the clever girl. Plum-coloured wool. Good quality, too.
    de: Seht mal, was sie festgehalten hat, die Schlaue: pflaumenblaue Wolle. Und gute noch dazu.
    es: Mirad lo que tenía agarrado, la muy lista. Lana color ciruela. Y de la buena.
    fr: Regardez ce qu'elle avait attrapé, la maligne. De la laine couleur prune. Et de la bonne.
  voru thinking gesture=TalkTemple: So our ghost dresses well.
    de: Unser Gespenst ist also gut angezogen.
    es: Así que nuestro fantasma viste bien.
    fr: Notre fantôme s'habille donc avec goût.

task garden-floor stars=2: Pave the paths
    de: Die Wege pflastern
    es: Pavimentar los caminos
    fr: Paver les allées
  gather barnaby garden
  barnaby sad gesture=TalkCap: I lost a boot in this mud once. And the postman.
    de: In diesem Matsch habe ich mal einen Stiefel verloren. Und den Briefträger.
    es: En este barro perdí una vez una bota. Y al cartero.
    fr: Un jour, j'ai perdu une botte dans cette boue. Et le facteur.
  voru worried gesture=TalkWrite: Did nobody write to complain?
    de: Hat sich niemand schriftlich beschwert?
    es: ¿Nadie escribió para quejarse?
    fr: Personne n'a écrit pour se plaindre ?
  barnaby gesture=TalkShrug: How would we know?
    de: Woher sollen wir das wissen?
    es: ¿Y cómo íbamos a saberlo?
    fr: Comment veux-tu qu'on le sache ?
  fix garden/doormat timeout=0
  set garden/prints 0 timeout=0
  cover garden/floor

also garden-beds stars=2: Plant the flower beds
    de: Die Beete bepflanzen
    es: Plantar los parterres
    fr: Fleurir les massifs
  set-to juniper garden/beds
  juniper gesture=TalkShoo: Who shall we ask round, {Player.Name}? Somebody cheerful. The weeds were always on about the war.
    de: Wen laden wir ein, {Player.Name}? Jemand Fröhliches. Das Unkraut hat immer nur vom Krieg erzählt.
    es: ¿A quién invitamos, {Player.Name}? A alguien alegre. Las malas hierbas no paraban de hablar de la guerra.
    fr: On invite qui, {Player.Name} ? Quelqu'un de gai. Les mauvaises herbes ne parlaient que de la guerre.
  choose garden/beds
  # The camera cuts to Juniper, who now waters the flowers.
  leave juniper fade_out=false
  at juniper garden/beds look_at_object=garden/beds fade_in=false
  hold juniper WaterPlants
  Camera.ZoomOnWaypoint waypoint=garden/beds amount=0.9 duration=0 timeout=0
  play juniper WaterPlants timeout=2.2
  juniper happy gesture=TalkPresent: Everyone, this is {Player.Name}. Stand up straight.
    de: Alle mal herhören, das ist {Player.Name}. Stellt euch gerade hin.
    es: Chicas, os presento a {Player.Name}. Poneos derechas.
    fr: Les filles, je vous présente {Player.Name}. Tenez-vous droites.
  voru worried gesture=TalkHips: Sorry. Is this better?
    de: Verzeihung. Besser so?
    es: Perdón. ¿Mejor así?
    fr: Pardon. C'est mieux, comme ça ?

task garden-gate stars=3: Hang a new gate
    de: Ein neues Tor einhängen
    es: Poner una verja nueva
    fr: Poser un nouveau portail
  set-to barnaby garden/gate
  barnaby thinking gesture=TalkScratch: Funny. All that rust, and somebody's been oiling the hinge.
    de: Komisch. Überall Rost, aber das Scharnier hat jemand geölt.
    es: Qué raro. Tanto óxido, y resulta que alguien ha estado engrasando la bisagra.
    fr: Bizarre. Tout est rouillé, mais quelqu'un a huilé les gonds.
  voru thinking gesture=TalkTemple: Somebody who comes at midnight and hates a squeak.
    de: Jemand, der um Mitternacht kommt und kein Quietschen mag.
    es: Alguien que viene a medianoche y no soporta los chirridos.
    fr: Quelqu'un qui vient à minuit et qui déteste les grincements.
  choose garden/gate

also garden-walls stars=2: Rebuild the garden wall
    de: Die Gartenmauer neu aufbauen
    es: Reconstruir el muro del jardín
    fr: Reconstruire le mur du jardin
  meet juniper garden/statue
  juniper gesture=TalkFinger: Give me a minute to tell the snails. Well, an hour.
    de: Gib mir eine Minute, ich sage den Schnecken Bescheid. Na gut, eine Stunde.
    es: Dame un minuto para avisar a los caracoles. Bueno, una hora.
    fr: Laisse-moi une minute pour prévenir les escargots. Enfin, une heure.
  voru worried gesture=TalkHead: The inspection's in four days!
    de: Die Inspektion ist in vier Tagen!
    es: ¡Faltan cuatro días para la inspección!
    fr: L'inspection est dans quatre jours !
  juniper gesture=TalkWhisper: Right you are. I'll only tell the fast snail.
    de: Stimmt auch wieder. Dann sage ich nur der schnellen Schnecke Bescheid.
    es: También es verdad. Avisaré solo al caracol rápido.
    fr: Bon, d'accord. Je ne préviens que l'escargot le plus rapide.
  cover garden/walls

also garden-hedges stars=3: Trim the hedges
    de: Die Hecken schneiden
    es: Podar los setos
    fr: Tailler les haies
  set-to juniper garden/hedges
  juniper happy gesture=TalkBend: Just a little off the sides? And going anywhere nice this year?
    de: Nur die Seiten etwas kürzer? Und, schon Urlaubspläne?
    es: ¿Solo las puntas? ¿Y qué, adónde vais de vacaciones?
    fr: On rafraîchit juste les côtés ? Et vous partez où, cet été ?
  choose garden/hedges
  juniper happy gesture=TalkPresent: And that's you from behind. Happy? Look, the hedges are trembling with joy!
    de: Und so sieht es von hinten aus. Zufrieden? Seht nur, die Hecken zittern vor Freude!
    es: Y así os queda por detrás. ¿Os gusta? ¡Mira, los setos tiemblan de alegría!
    fr: Et voilà ce que ça donne derrière. Ça vous plaît ? Regardez, les haies en frémissent de joie !
  voru thinking gesture=TalkChin: Do hedges tip?
    de: Geben Hecken eigentlich Trinkgeld?
    es: ¿Los setos dejan propina?
    fr: Ça laisse un pourboire, une haie ?

task garden-tree stars=2: Rescue the old tree
    de: Den alten Baum retten
    es: Salvar el viejo árbol
    fr: Sauver le vieil arbre
  meet juniper garden/tree
  turn voru garden/tree
  find kite
  voru surprised gesture=TalkUp: There's a name on that kite. "Pip, aged nine. Do not take apart."
    de: Auf dem Drachen steht etwas. „Pip, neun Jahre. Nicht zerlegen.“
    es: Esa cometa lleva un nombre. «Pip, nueve años. No desmontar».
    fr: Il y a un nom sur ce cerf-volant. « Pip, neuf ans. Ne pas démonter. »
  juniper thinking gesture=TalkWrite: That last bit is in a mother's handwriting.
    de: Den letzten Satz hat eindeutig eine Mutter geschrieben.
    es: Eso último es letra de madre.
    fr: La fin, c'est l'écriture d'une maman.
  voru thinking gesture=TalkCount: So Pip took things apart. Kites. Clocks. Larks.
    de: Pip hat also Sachen zerlegt. Drachen. Uhren. Lerchen.
    es: Así que Pip desmontaba cosas. Cometas. Relojes. Alondras.
    fr: Donc, Pip démontait tout. Les cerfs-volants. Les réveils. Les alouettes.
  choose garden/tree
  play juniper Clap
  show garden/tree
  juniper happy to=all gesture=JoyKiss: There you are, Albert! He wasn't dead, you know. He was just very, very bored.
    de: Da bist du ja, Albert! Er war nämlich gar nicht tot. Er hat sich nur furchtbar gelangweilt.
    es: ¡Ahí estás, Albert! No estaba muerto, ¿eh? Es que se aburría muchísimo.
    fr: Te revoilà, Albert ! Il n'était pas mort, vous savez. Il s'ennuyait juste à mourir.

also garden-bench stars=2: Add a place to sit
    de: Für Sitzplätze sorgen
    es: Añadir un asiento
    fr: Aménager un coin pour s'asseoir
  join cat garden/bench-side garden/bench
  voru gesture=TalkWide: A seat for the visitors, {Player.Name}. Something roomy.
    de: Etwas zum Sitzen für die Besucher, {Player.Name}. Schön breit.
    es: Un asiento para los visitantes, {Player.Name}. Algo amplio.
    fr: Un siège pour les visiteurs, {Player.Name}. Quelque chose de bien large.
  choose garden/bench
  # The cat jumps onto the bench, and at the end down again. With a negative y_offset, Character.Stand moves the cat upwards.
  Character.TweenTo character=cat waypoint=garden/perch/seat duration=0.3
  Character.Stand character=cat y_offset=-0.95
  play cat RollOver timeout=0.6
  voru gesture=TalkShrug: Seats four people, or one cat.
    de: Platz für vier Leute oder einen Kater.
    es: Caben cuatro personas o un gato.
    fr: Quatre places, ou un chat.
  cat: Prrr.
    de: Schnurr.
    es: Prrr.
    fr: Ronron.
  Character.Stand character=cat y_offset=0.95
  Character.TweenTo character=cat waypoint=garden/bench duration=0.45

# The museum's sign is a picture, and it is the same in all languages.
task garden-sign stars=2: Put up the museum's sign
    de: Das Museumsschild anbringen
    es: Colocar el letrero del museo
    fr: Poser l'enseigne du musée
  meet barnaby garden/sign
  turn barnaby garden/sign timeout=0
  barnaby gesture=TalkScratch: The sign has said "ARK MOO" for years. People keep bringing us cows, in pairs.
    de: Seit Jahren steht da „ARK MOO“. Alle halten uns für ein schwedisches Möbelhaus.
    es: En el letrero pone «ARK MOO» desde hace años. Todos creen que somos una tienda sueca de muebles.
    fr: Depuis des années, on y lit « ARK MOO ». Les gens nous prennent pour un magasin de meubles suédois.
  voru surprised gesture=TalkShrug: What do you tell them?
    de: Und was sagst du denen?
    es: ¿Y qué les dices?
    fr: Et tu leur dis quoi ?
  barnaby gesture=TalkShoo: I tell them it's Sunday.
    de: Ich sage, dass Sonntag ist.
    es: Les digo que es domingo.
    fr: Je leur dis qu'on est dimanche.
  choose garden/sign
  toil voru Paint garden/sign

also garden-statue stars=2: Restore the statue
    de: Die Statue restaurieren
    es: Restaurar la estatua
    fr: Restaurer la statue
  set-to juniper garden/statue
  juniper worried gesture=TalkHead: So that's whose head it is. I've been growing chives in it.
    de: Ach, von ihr ist der Kopf! Ich ziehe Schnittlauch darin.
    es: Así que esa cabeza era suya. Yo la usaba de maceta para el cebollino.
    fr: C'était donc sa tête ! J'y fais pousser de la ciboulette.
  voru gesture=TalkPlate: Could she have it back?
    de: Könnte sie ihn wiederhaben?
    es: ¿Podrías devolvérsela?
    fr: On pourrait la lui rendre ?
  juniper thinking gesture=TalkAfar: I'll ask the chives. They've got used to the view, you see.
    de: Ich frage mal den Schnittlauch. Er hat sich an die Aussicht gewöhnt, weißt du.
    es: Se lo preguntaré al cebollino. Es que se ha acostumbrado a las vistas, ¿sabes?
    fr: Je vais demander à la ciboulette. C'est qu'elle s'est habituée à la vue, tu comprends.
  choose garden/statue

also garden-cart stars=2: Set up a stall
    de: Einen Stand aufbauen
    es: Montar un puesto
    fr: Installer un stand
  meet barnaby garden/cart
  choose garden/cart
  barnaby happy gesture=TalkCount: Wheels. All of them. I never thought I'd see the day.
    de: Räder. Und zwar alle. Dass ich das noch erlebe.
    es: Ruedas. Todas. Creí que no viviría para verlo.
    fr: Des roues. Il n'en manque pas une. Je ne pensais pas voir ça un jour.
  voru happy gesture=TalkFists: Give it a push!
    de: Schieb doch mal!
    es: ¡Empújalo un poco!
    fr: Vas-y, pousse !
  barnaby gesture=TalkPalms: One joy at a time.
    de: Immer eine Freude nach der anderen.
    es: Las alegrías, de una en una.
    fr: Une joie à la fois.

task garden-lanterns stars=2: Light the way
    de: Den Weg beleuchten
    es: Iluminar el camino
    fr: Éclairer l'allée
  meet inspector garden/lanterns
  hold inspector Clipboard
  inspector gesture=TalkFinger: Rule nine: visitors must be able to find the way out.
    de: Paragraf neun: Besucher müssen den Ausgang finden können.
    es: Artículo nueve: los visitantes deben poder encontrar la salida.
    fr: Article neuf : les visiteurs doivent pouvoir trouver la sortie.
  voru gesture=TalkPresent: We were hoping they'd find the way in.
    de: Uns würde schon reichen, wenn sie den Eingang finden.
    es: Nos conformábamos con que encontraran la entrada.
    fr: Nous, on espérait surtout qu'ils trouvent l'entrée.
  choose garden/lanterns
  inspector gesture=TalkShoo: Adequate. You need not bother with the fountain. There is nothing in it.
    de: Ausreichend. Den Brunnen können Sie sich sparen. Da ist nichts drin.
    es: Aceptable. De la fuente no hace falta que se ocupe. No hay nada dentro.
    fr: Passable. Inutile de vous occuper de la fontaine. Il n'y a rien dedans.
  # The inspector walks away quickly, behind the fountain.
  walk inspector garden/statue move_speed=1.4 timeout=1.2
  turn voru garden/fountain
  voru thinking to=all gesture=TalkChin: Suddenly I'm very interested in that fountain.
    de: Auf einmal interessiert mich der Brunnen brennend.
    es: De pronto me interesa muchísimo esa fuente.
    fr: Tout à coup, cette fontaine m'intéresse énormément.
  leave inspector

task garden-fountain id=811611979 stars=4: Unblock the fountain
    de: Den Brunnen zum Sprudeln bringen
    es: Desatascar la fuente
    fr: Déboucher la fontaine
  join juniper garden/fountain-work garden/newts
  juniper sad gesture=TalkSad: The fountain's never run since I came. The newts have stopped asking, bless them.
    de: Seit ich hier bin, ist der Brunnen trocken. Die Molche fragen schon gar nicht mehr, die Armen.
    es: Desde que llegué, la fuente nunca ha echado agua. Los tritones ya ni preguntan, pobrecitos.
    fr: La fontaine n'a jamais coulé depuis que je suis là. Les tritons ne demandent même plus, les pauvres.
  Character.TweenTo character=voru waypoint=garden/rim/seat duration=0.4
  turn voru garden/fountain
  play voru Rummage timeout=2.6
  voru surprised gesture=TalkDown: There's a sock, stuffed up the pipe!
    de: Da steckt eine Socke im Rohr!
    es: ¡Hay un calcetín atascado en la tubería!
    fr: Il y a une chaussette coincée dans le tuyau !
  find key
  voru surprised gesture=TalkWide: The Lark's winding key! And a star marks the next piece. It's on a lizard. A big one.
    de: Der Aufziehschlüssel der Lerche! Und ein Stern markiert das nächste Teil. Auf einer Echse. Einer großen.
    es: ¡La llave para darle cuerda a la Alondra! Y una estrella marca la siguiente pieza. Está en un lagarto. Uno grande.
    fr: La clé pour remonter l'Alouette ! Et une étoile marque la pièce suivante. Sur un lézard. Un gros.
  choose garden/fountain
  sound splash
  voru happy gesture=TalkThumb: Go and tell the newts.
    de: Sag den Molchen Bescheid.
    es: Corre a decírselo a los tritones.
    fr: Va le dire aux tritons.
  Character.TweenTo character=voru waypoint=garden/fountain-work duration=0.4 timeout=0
  # The camera moves past the front of the museum and over the flower beds, and then up until the whole park is visible.
  Camera.ZoomOnWaypoint waypoint=garden/gate amount=0.57 duration=1.5 timeout=0.9
  tend-house
  pause 0.9
  Camera.ZoomOnObject object=grounds/red-bed amount=0.57 duration=2 timeout=1.4
  tend-grounds
  pause 1.4
  juniper happy gesture=TalkAfar: The whole park's heard it, love. Look at them, all up and dressed.
    de: Der ganze Park hat es gehört, Liebes. Sieh nur, alle sind wach und angezogen.
    es: Se ha enterado todo el parque, cielo. Míralos, ya levantados y arreglados.
    fr: Tout le parc l'a entendu, ma belle. Regarde-les, déjà debout et habillés.
  Camera.ZoomOnWaypoint waypoint=garden/gate amount=0.1 duration=2.5

text stirring-header: Signs of Life at Larkmoor
    de: Lebenszeichen aus Larkmoor
    es: Señales de vida en Larkmoor
    fr: Larkmoor donne signe de vie
text stirring-subheader: Town astonished to learn it has a museum
    de: Stadt erfährt erstaunt, dass sie ein Museum hat
    es: El pueblo descubre atónito que tiene un museo
    fr: La ville apprend avec stupeur qu'elle a un musée
text stirring-body: "I thought it was a hedge," said the mayor. The inspection is in four days.
    de: „Ich hielt es für eine Hecke“, so der Bürgermeister. Die Inspektion ist in vier Tagen.
    es: «Creía que era un seto», declaró el alcalde. La inspección será dentro de cuatro días.
    fr: « Je croyais que c'était une haie », confie le maire. L'inspection a lieu dans quatre jours.

task end-of-day-3 id=103 stars=0: End the Day
  evening garden
  meet barnaby garden/middle
  barnaby happy gesture=TalkFists: The front page, Voru! I bought all three copies.
    de: Wir sind auf der Titelseite, Voru! Ich habe alle drei Exemplare gekauft.
    es: ¡En portada, Voru! He comprado los tres ejemplares.
    fr: On est à la une, Voru ! J'ai acheté les trois exemplaires.
  evening-paper stirring garden
  voru thinking gesture=TalkChin: Where would you look for a big lizard, {Player.Name}?
    de: Wo würdest du eine große Echse suchen, {Player.Name}?
    es: ¿Tú dónde buscarías un lagarto grande, {Player.Name}?
    fr: Où est-ce que tu chercherais un gros lézard, {Player.Name} ?
  barnaby gesture=TalkThumb: Second door on the right. Mind the ceiling. It's on the floor.
    de: Zweite Tür rechts. Vorsicht, die Zimmerdecke. Sie liegt auf dem Boden.
    es: Segunda puerta a la derecha. Cuidado con el techo. Está en el suelo.
    fr: Deuxième porte à droite. Attention au plafond. Il est par terre.
  next-morning barnaby garden/middle garden/exit garden/middle-side

chatter barnaby-rain who=barnaby room=garden after=garden-floor
  to-us barnaby
  barnaby: Lovely day. We'll pay for it.
    de: Schöner Tag. Das wird sich noch rächen.
    es: Qué día tan bonito. Ya lo pagaremos.
    fr: Belle journée. On finira par le payer.

chatter juniper-leaf who=juniper room=garden after=garden-tree
  walk juniper garden/tree-side
  juniper: Is that a new leaf? It suits you.
    de: Ist das Blatt neu? Steht dir.
    es: ¿Hoja nueva? Te sienta bien.
    fr: C'est une nouvelle feuille ? Elle te va bien.
