# Egypt. The Lark is found, and so is Pip.

day 6 room=egypt
  milestone 50 coin=150 hint=1
  milestone 100 coin=250 unlimitedEnergy=1

task egypt stars=3: Unseal the Egyptian hall
    de: Den Ägyptischen Saal entsiegeln
    es: Abrir la sala egipcia
    fr: Desceller la salle égyptienne
  screen AssetPackLoader "AssetPack?packIDs=egypt"
  open egypt
  gather okoro egypt
  okoro surprised: An inscription! "Woe unto him who enters..."
    de: Eine Inschrift! „Wehe dem, der hier eintritt ...“
    es: ¡Una inscripción! «Ay de aquel que entre...»
    fr: Une inscription ! « Malheur à qui entrera... »
  voru: "...with muddy boots." It's signed Barnaby.
    de: „... ohne sich die Füße abzutreten.“ Gezeichnet: Barnaby.
    es: «... con las botas sucias». Firmado: Barnaby.
    fr: « ... sans s'essuyer les pieds. » C'est signé Barnaby.

task egypt-sand stars=3: Sweep up the desert
    de: Die Wüste zusammenfegen
    es: Barrer el desierto
    fr: Balayer le désert
  meet barnaby egypt/sand
  barnaby sad: We ordered two sacks, for atmosphere. They read it as twenty.
    de: Wir hatten zwei Säcke bestellt, für die Stimmung. Geliefert wurden zwanzig.
    es: Pedimos dos sacos, para dar ambiente. Entendieron doce.
    fr: On avait commandé deux sacs, pour l'ambiance. Ils ont compris douze.
  work barnaby Sweep egypt/sand

task egypt-floor stars=3: Pave the temple
    de: Den Tempel pflastern
    es: Enlosar el templo
    fr: Daller le temple
  gather okoro egypt
  cover egypt/floor
  okoro happy: Splendid! That should do for three thousand years.
    de: Herrlich! Das dürfte für dreitausend Jahre reichen.
    es: ¡Espléndido! Con esto tenemos para tres mil años.
    fr: Splendide ! Nous voilà tranquilles pour trois mille ans.

also egypt-walls stars=3: Paint the temple walls
    de: Die Tempelwände bemalen
    es: Pintar los muros del templo
    fr: Peindre les murs du temple
  gather okoro egypt
  okoro: Do mind the spelling. It's owl before eye, except after snake.
    de: Bitte auf die Rechtschreibung achten. Wer Eule mit Schlange schreibt, ist dämlich.
    es: Cuidado con la ortografía. Antes de búho y de pato, siempre va serpiente.
    fr: Attention à l'orthographe. Hibou prend un serpent au pluriel.
  cover egypt/walls

also egypt-braziers stars=3: Light the braziers
    de: Die Feuerschalen entzünden
    es: Encender los braseros
    fr: Allumer les braseros
  meet cat egypt/braziers
  choose egypt/braziers
  play cat Stretch
  voru: Warm, and worshipped. He's never going back to the lobby.
    de: Warm und angebetet. Den kriegen wir nie wieder ins Foyer.
    es: Calentito y venerado. Este ya no vuelve al vestíbulo.
    fr: Au chaud, et vénéré. Il ne retournera jamais dans le hall.

task egypt-columns stars=4: Raise the columns
    de: Die Säulen aufrichten
    es: Alzar las columnas
    fr: Relever les colonnes
  meet barnaby egypt/columns
  barnaby worried: The pharaohs had twenty thousand men for this. I've got a bad knee.
    de: Die Pharaonen hatten dafür zwanzigtausend Mann. Ich habe es im Knie.
    es: Los faraones tenían veinte mil hombres para esto. Yo tengo la rodilla fatal.
    fr: Les pharaons avaient vingt mille hommes pour ça. Moi, j'ai un mauvais genou.
  choose egypt/columns

also egypt-crates stars=3: Unpack the crates
    de: Die Kisten auspacken
    es: Desembalar las cajas
    fr: Déballer les caisses
  meet okoro egypt/crates
  work okoro Dig egypt/crates
  play okoro Excited timeout=0.8
  okoro happy: The find of a lifetime! My umbrella!
    de: Der Fund meines Lebens! Mein Schirm!
    es: ¡El hallazgo de mi vida! ¡Mi paraguas!
    fr: La découverte d'une vie ! Mon parapluie !

task egypt-scrolls stars=3: Sort the scrolls
    de: Die Schriftrollen ordnen
    es: Ordenar los papiros
    fr: Trier les papyrus
  meet okoro egypt/scrolls
  choose egypt/scrolls
  hold okoro Book
  okoro thinking: This one's a list of a school outing. Peter, Pauline, Philippa. Very late dynasty.
    de: Das hier ist die Liste eines Schulausflugs. Peter, Pauline, Philippa. Sehr späte Dynastie.
    es: Esto es la lista de una excursión. Peter, Pauline, Philippa. Dinastía muy tardía.
    fr: Ça, c'est la liste d'une sortie scolaire. Peter, Pauline, Philippa. Dynastie très tardive.
  voru thinking: Philippa. I wonder what they called her at home.
    de: Philippa. Wie man sie wohl zu Hause gerufen hat?
    es: Philippa. ¿Cómo la llamarían en casa?
    fr: Philippa. Comment pouvait-on bien l'appeler, à la maison ?
  put-away okoro

task egypt-sarcophagus stars=4: Open the sarcophagus
    de: Den Sarkophag öffnen
    es: Abrir el sarcófago
    fr: Ouvrir le sarcophage
  meet okoro egypt/sarcophagus
  sound door
  shake
  choose egypt/sarcophagus
  okoro surprised: A very small mummy. Bandaged in... hair ribbons?
    de: Eine sehr kleine Mumie. Gewickelt in ... Haarschleifen?
    es: Una momia muy pequeña. Vendada con... ¿cintas del pelo?
    fr: Une toute petite momie. Emmaillotée dans... des rubans à cheveux ?
  sound shimmer
  play voru Excited timeout=0.8
  voru happy: It's the Lark! Now we have every piece. And I know just the bait.
    de: Die Lerche! Jetzt haben wir alle Teile. Und ich habe den perfekten Köder.
    es: ¡Es la Alondra! Ya tenemos todas las piezas. Y el cebo perfecto.
    fr: C'est l'Alouette ! Nous avons toutes les pièces. Et l'appât idéal.

task trap stars=5: Catch the whistler
    de: Das Gespenst stellen
    es: Atrapar al fantasma
    fr: Démasquer le fantôme
  gather barnaby egypt
  at cat egypt/middle-back
  lights-out egypt
  sound whistler
  pause 1.5
  barnaby worried: It's coming. If it's a mummy, I resign.
    de: Es kommt. Wenn es eine Mumie ist, kündige ich.
    es: Ya viene. Si es una momia, dimito.
    fr: Ça approche. Si c'est une momie, je démissionne.
  at inspector egypt/door
  watch egypt/door
  run cat egypt/door timeout=0
  watch egypt/sarcophagus-side duration=4 timeout=0
  walk inspector egypt/sarcophagus-side move_speed=0.7
  turn inspector egypt/sarcophagus
  run voru egypt/sarcophagus
  face voru inspector
  frame voru inspector
  face inspector voru
  light egypt 0.45
  voru to=inspector: Good evening, Pip.
    de: Guten Abend, Pip.
    es: Buenas noches, Pip.
    fr: Bonsoir, Pip.
  inspector surprised: This is a routine inspection. The sardines are official.
    de: Dies ist eine Routineprüfung. Die Sardinen sind dienstlich.
    es: Es una inspección rutinaria. Las sardinas son oficiales.
    fr: C'est une inspection de routine. Les sardines sont réglementaires.
  inspector sad: ...I only wanted to see where she kept the song. And then I couldn't get her together again.
    de: ... Ich wollte nur sehen, wo sie das Lied aufbewahrt. Und dann bekam ich sie nicht mehr zusammen.
    es: ... Solo quería ver dónde guardaba la canción. Y luego no supe volver a montarla.
    fr: ... Je voulais juste voir où elle rangeait sa chanson. Et je n'ai pas su la remonter.
  inspector sad: Four days later they closed the museum. I have not broken a rule since.
    de: Vier Tage später wurde das Museum geschlossen. Seitdem habe ich keine Regel mehr gebrochen.
    es: Cuatro días después cerraron el museo. Desde entonces no he roto ni una norma.
    fr: Quatre jours après, on fermait le musée. Je n'ai plus enfreint une seule règle depuis.
  walk barnaby egypt/sphinx
  frame voru barnaby padding=2.5
  barnaby surprised: Over the bird? Bless you, it was the roof. That bird broke every other Tuesday.
    de: Wegen des Vogels? Du liebe Güte, es war das Dach. Der Vogel ging jeden zweiten Dienstag kaputt.
    es: ¿Por el pájaro? Alma de cántaro, fue el tejado. Ese pájaro se rompía un martes sí y otro no.
    fr: Pour l'oiseau ? Mais ma pauvre, c'était le toit. Cet oiseau tombait en panne un mardi sur deux.
  inspector surprised: The roof.
    de: Das Dach.
    es: El tejado.
    fr: Le toit.
  pause 1
  inspector happy: Forty years. Excuse me, I have something in my eye. I shall report it.
    de: Vierzig Jahre. Verzeihung, ich habe etwas im Auge. Ich werde es melden.
    es: Cuarenta años. Disculpen, se me ha metido algo en el ojo. Daré parte.
    fr: Quarante ans. Excusez-moi, j'ai une poussière dans l'œil. Je ferai un rapport.
  lights-on egypt

task end-of-day-6 id=106 stars=0: End the Day
  gather inspector egypt
  dusk
  voru happy: So we pass?
    de: Dann haben wir bestanden?
    es: Entonces, ¿aprobamos?
    fr: Alors, c'est accordé ?
  inspector: Certainly not. Your sphinx has no nose. I shall be here at seven, with my screwdriver.
    de: Keineswegs. Ihrer Sphinx fehlt die Nase. Ich bin um sieben da, mit meinem Schraubenzieher.
    es: De ninguna manera. A su esfinge le falta la nariz. Vendré a las siete, con mi destornillador.
    fr: Certainement pas. Votre sphinx n'a pas de nez. Je serai là à sept heures, avec mon tournevis.
  next-morning

chatter okoro-scroll who=okoro room=egypt after=egypt-scrolls
  walk okoro egypt/scrolls-side
  okoro: Bird, bird, foot, wavy line. How true.
    de: Vogel, Vogel, Fuß, Welle. Wie wahr.
    es: Pájaro, pájaro, pie, onda. Qué gran verdad.
    fr: Oiseau, oiseau, pied, vague. Comme c'est vrai.

chatter inspector-hum who=inspector room=egypt after=trap
  to-us inspector
  inspector: I am humming. It is permitted.
    de: Ich summe. Das ist zulässig.
    es: Estoy tarareando. Está permitido.
    fr: Je fredonne. C'est autorisé.
