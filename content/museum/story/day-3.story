# Juniper and the front garden. The key lies in the fountain, and the town takes notice.

day 3 room=garden
  milestone 33 coin=75
  milestone 66 energy=30
  milestone 100 coin=150 flashlight=1

task garden stars=2: Follow the footprints outside
    de: Den Spuren nach draußen folgen
    es: Seguir las huellas hasta fuera
    fr: Suivre les traces dehors
  open garden
  gather juniper garden
  play juniper WaterPlants timeout=1.5
  juniper happy: Chin up, Gerald, help is here! Oh, hello. I'm Juniper. Gerald's the thistle.
    de: Kopf hoch, Gerald, Hilfe ist da! Oh, hallo. Ich bin Juniper. Gerald ist die Distel.
    es: ¡Ánimo, Gerald, llega ayuda! Ah, hola. Soy Juniper. Gerald es el cardo.
    fr: Courage, Gerald, voilà du renfort ! Oh, bonjour. Moi, c'est Juniper. Gerald, c'est le chardon.
  voru thinking: You don't happen to whistle at midnight?
    de: Du pfeifst nicht zufällig um Mitternacht?
    es: ¿No silbarás por casualidad a medianoche?
    fr: Tu ne sifflerais pas à minuit, par hasard ?
  juniper surprised: And wake the daisies? Never. But I do have a spade.
    de: Und wecke die Gänseblümchen? Niemals. Aber einen Spaten hätte ich.
    es: ¿Y despertar a las margaritas? Nunca. Pero tengo una pala.
    fr: Et réveiller les pâquerettes ? Jamais. Par contre, j'ai une bêche.

task garden-brambles stars=2: Cut back the brambles
    de: Die Brombeeren zurückschneiden
    es: Cortar las zarzas
    fr: Couper les ronces
  meet juniper garden/brambles
  work juniper Dig garden/brambles
  juniper thinking: Someone snagged a sleeve here. Plum-coloured wool. Good quality, too.
    de: Hier ist jemand hängen geblieben. Pflaumenblaue Wolle. Und gute dazu.
    es: Alguien se enganchó aquí la manga. Lana color ciruela. Y de la buena.
    fr: Quelqu'un a accroché sa manche ici. De la laine prune. Et de la belle.

task garden-floor stars=2: Pave the paths
    de: Die Wege pflastern
    es: Pavimentar los caminos
    fr: Paver les allées
  gather barnaby garden
  barnaby sad: I lost a boot in this mud once. And the postman.
    de: In diesem Matsch habe ich mal einen Stiefel verloren. Und den Briefträger.
    es: En este barro perdí una vez una bota. Y al cartero.
    fr: J'ai perdu une botte dans cette boue. Et le facteur.
  cover garden/floor

also garden-beds stars=2: Plant the flower beds
    de: Die Beete bepflanzen
    es: Plantar los parterres
    fr: Fleurir les massifs
  meet juniper garden/beds
  choose garden/beds
  turn juniper garden/beds
  play juniper WaterPlants
  juniper happy: Everyone, this is {Player.Name}. Stand up straight.
    de: Alle mal herhören, das ist {Player.Name}. Steht gerade.
    es: Chicas, os presento a {Player.Name}. Poneos derechas.
    fr: Les filles, je vous présente {Player.Name}. Tenez-vous droites.

task garden-gate stars=3: Hang a new gate
    de: Ein neues Tor einhängen
    es: Poner una verja nueva
    fr: Poser un nouveau portail
  meet barnaby garden/gate
  barnaby thinking: Funny. All that rust, and somebody's been oiling the hinge.
    de: Komisch. Überall Rost, aber die Angel hat jemand geölt.
    es: Qué raro. Tanto óxido, y alguien ha engrasado la bisagra.
    fr: Bizarre. Toute cette rouille, et quelqu'un a huilé le gond.
  choose garden/gate

also garden-walls stars=2: Rebuild the garden wall
    de: Die Gartenmauer aufbauen
    es: Reconstruir la tapia
    fr: Relever le muret
  gather juniper garden
  juniper: Give me a minute to tell the snails. Well, an hour.
    de: Gib mir eine Minute, ich sage den Schnecken Bescheid. Na gut, eine Stunde.
    es: Dame un minuto para avisar a los caracoles. Bueno, una hora.
    fr: Laisse-moi une minute pour prévenir les escargots. Enfin, une heure.
  cover garden/walls

also garden-hedges stars=3: Trim the hedges
    de: Die Hecken schneiden
    es: Podar los setos
    fr: Tailler les haies
  meet juniper garden/hedges
  juniper happy: Just a little off the sides? And going anywhere nice this year?
    de: Nur die Seiten etwas kürzer? Und, schon Urlaubspläne?
    es: ¿Solo las puntas? ¿Y qué, adónde vais de vacaciones?
    fr: On rafraîchit juste les côtés ? Et vous partez où, cet été ?
  choose garden/hedges

task garden-tree stars=2: Rescue the old tree
    de: Den alten Baum retten
    es: Salvar el viejo árbol
    fr: Sauver le vieil arbre
  meet juniper garden/tree
  voru surprised: There's a name on that kite. "Pip, aged nine. Do not take apart."
    de: Auf dem Drachen steht etwas. „Pip, neun Jahre. Nicht zerlegen.“
    es: La cometa lleva un nombre. «Pip, nueve años. No desmontar».
    fr: Il y a un nom sur ce cerf-volant. « Pip, neuf ans. Ne pas démonter. »
  juniper thinking: That last bit is in a mother's handwriting.
    de: Das Letzte ist die Handschrift einer Mutter.
    es: Eso último es letra de madre.
    fr: La fin, c'est une écriture de maman.
  choose garden/tree
  play juniper Clap

also garden-bench stars=2: Make a place to sit
    de: Einen Sitzplatz schaffen
    es: Crear un rincón para sentarse
    fr: Aménager un coin pour s'asseoir
  meet cat garden/bench
  choose garden/bench
  sit voru garden d270
  play cat Hop
  voru: Seats four people, or one cat.
    de: Platz für vier Leute oder einen Kater.
    es: Caben cuatro personas o un gato.
    fr: Quatre places, ou un chat.
  get-up voru garden/bench

task garden-sign stars=2: Put up the museum's sign
    de: Das Museumsschild anbringen
    es: Colocar el letrero del museo
    fr: Poser l'enseigne du musée
  meet barnaby garden/sign
  barnaby: It's said "ARK MOO" for years. People keep bringing us cows, in pairs.
    de: Seit Jahren steht da nur „MUS“. Die Leute bringen uns Äpfel.
    es: Lleva años diciendo «MUS». La gente viene con la baraja.
    fr: Depuis des années, on n'y lit que « USÉ ». Ce n'est pas faux.
  choose garden/sign

also garden-statue stars=2: Restore the statue
    de: Die Statue restaurieren
    es: Restaurar la estatua
    fr: Restaurer la statue
  meet juniper garden/statue
  juniper worried: So that's whose head it is. I've been growing chives in it.
    de: Ach, ihr gehört der Kopf. Ich ziehe Schnittlauch darin.
    es: Así que la cabeza era suya. La tenía de maceta para el cebollino.
    fr: Ah, c'est sa tête ? J'y fais pousser de la ciboulette.
  choose garden/statue

also garden-cart stars=2: Roll out a stall
    de: Einen Stand aufbauen
    es: Montar un puesto
    fr: Sortir un stand
  meet barnaby garden/cart
  choose garden/cart
  barnaby happy: Wheels. All of them. I never thought I'd see the day.
    de: Räder. Und zwar alle. Dass ich das noch erlebe.
    es: Ruedas. Todas. Creí que no viviría para verlo.
    fr: Des roues. Toutes. Je ne pensais pas voir ça un jour.

task garden-lanterns stars=2: Light the way
    de: Den Weg beleuchten
    es: Iluminar el camino
    fr: Éclairer l'allée
  meet inspector garden/lanterns
  hold inspector Clipboard
  choose garden/lanterns
  inspector: Adequate. You need not bother with the fountain. There is nothing in it.
    de: Ausreichend. Den Brunnen können Sie sich sparen. Da ist nichts drin.
    es: Aceptable. No hace falta que toque la fuente. No hay nada dentro.
    fr: Passable. Inutile de vous occuper de la fontaine. Il n'y a rien dedans.
  exit inspector garden/middle
  voru thinking: Suddenly I long to bother with the fountain.
    de: Auf einmal habe ich große Lust auf den Brunnen.
    es: De pronto me muero por tocar la fuente.
    fr: J'ai soudain très envie de m'occuper de la fontaine.

task garden-fountain stars=4: Unblock the fountain
    de: Den Brunnen zum Sprudeln bringen
    es: Desatascar la fuente
    fr: Déboucher la fontaine
  meet juniper garden/fountain
  turn voru garden/fountain
  play voru Dig
  sound shimmer
  voru surprised: A sock, stuffed up the pipe. And in it, a tiny winding key!
    de: Eine Socke, ins Rohr gestopft. Und darin ein winziger Aufziehschlüssel!
    es: Un calcetín metido en el caño. ¡Y dentro, una llavecita de cuerda!
    fr: Une chaussette dans le tuyau. Et dedans, une toute petite clé de remontoir !
  choose garden/fountain
  sound splash
  voru thinking: "I only wanted to look. The big lizard is minding the next bit. Pip."
    de: „Ich wollte nur gucken. Auf das nächste Stück passt die große Echse auf. Pip.“
    es: «Solo quería mirar. El lagarto grande cuida del siguiente trozo. Pip».
    fr: « Je voulais juste regarder. Le gros lézard garde le morceau suivant. Pip. »

text stirring-header: Signs of Life at Larkmoor
    de: Lebenszeichen aus Larkmoor
    es: Señales de vida en Larkmoor
    fr: Larkmoor donne signe de vie
text stirring-subheader: Town astonished to learn it has a museum
    de: Stadt erfährt erstaunt, dass sie ein Museum hat
    es: El pueblo descubre atónito que tiene museo
    fr: La ville apprend avec stupeur qu'elle a un musée
text stirring-body: "I thought it was a hedge," said the mayor. The inspection is in four days.
    de: „Ich hielt es für eine Hecke“, so der Bürgermeister. Die Prüfung ist in vier Tagen.
    es: «Creía que era un seto», declaró el alcalde. La inspección será en cuatro días.
    fr: « Je croyais que c'était une haie », confie le maire. L'inspection a lieu dans quatre jours.

task end-of-day-3 id=103 stars=0: End the Day
  tour garden
  gather barnaby garden
  dusk
  barnaby worried: We're in the evening paper. And it's not the obituaries.
    de: Wir stehen im Abendblatt. Und nicht bei den Nachrufen.
    es: Salimos en el periódico. Y no en las esquelas.
    fr: On est dans le journal du soir. Et pas à la rubrique nécrologique.
  newspaper stirring
  next-morning

chatter barnaby-rain who=barnaby room=garden after=garden-floor
  to-us barnaby
  barnaby: Lovely day. We'll pay for it.
    de: Schöner Tag. Das rächt sich.
    es: Qué buen día. Lo pagaremos.
    fr: Belle journée. On va le payer.

chatter juniper-gerald who=juniper room=garden after=garden
  walk juniper garden/beds-side
  juniper: Gerald, we've talked about this.
    de: Gerald, darüber haben wir gesprochen.
    es: Gerald, esto ya lo hemos hablado.
    fr: Gerald, on en a déjà parlé.

chatter juniper-leaf who=juniper room=garden after=garden-tree
  walk juniper garden/tree-side
  juniper: Is that a new leaf? It suits you.
    de: Ist das Blatt neu? Steht dir.
    es: ¿Hoja nueva? Te sienta bien.
    fr: C'est une nouvelle feuille ? Elle te va bien.
