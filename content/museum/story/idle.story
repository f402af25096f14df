# What they say while the player looks on. It names tasks, so this file comes after the days.

chatter voru-plans who=voru room=lobby after=lobby-desk until=end-of-day-2
  walk voru lobby/desk
  voru: Seven days. I've had library books for longer.
    de: Sieben Tage. Ich hatte schon Bücher länger ausgeliehen.
    es: Siete días. He tenido libros prestados más tiempo.
    fr: Sept jours. J'ai gardé des livres plus longtemps que ça.

chatter voru-pip who=voru room=lobby after=lobby-plinth until=trap
  walk voru lobby/plinth
  voru: Who are you, Pip?
    de: Wer bist du, Pip?
    es: ¿Quién eres, Pip?
    fr: Qui es-tu, Pip ?

chatter voru-list who=voru room=lobby after=lobby-desk
  voru: First on my list: find my list.
    de: Punkt eins auf meiner Liste: Liste finden.
    es: Lo primero de mi lista: encontrar la lista.
    fr: En tête de ma liste : retrouver ma liste.

chatter voru-lark who=voru room=lobby after=lark
  walk voru lobby/plinth
  voru: Go on. Just once more.
    de: Na los. Nur noch einmal.
    es: Anda. Solo una vez más.
    fr: Allez. Juste une dernière fois.

chatter barnaby-dust who=barnaby room=lobby after=lobby-desk
  walk barnaby lobby/stairs-side
  barnaby: Dust. It always comes home.
    de: Staub. Er findet immer heim.
    es: El polvo siempre vuelve a casa.
    fr: La poussière revient toujours au bercail.

chatter barnaby-clock who=barnaby room=lobby after=lobby-clock
  walk barnaby lobby/clock-side
  barnaby: Tick, tick, tick. Show-off.
    de: Tick, tack, tick, tack. Angeberin.
    es: Tic, tac, tic, tac. Presumido.
    fr: Tic, tac, tic, tac. Crâneuse.

chatter barnaby-rain who=barnaby room=garden after=garden-floor
  barnaby: Lovely day. We'll pay for it.
    de: Schöner Tag. Das rächt sich.
    es: Qué buen día. Lo pagaremos.
    fr: Belle journée. On va le payer.

chatter cat-hungry who=cat room=lobby after=cat
  walk cat lobby/basket-side
  cat: Meow.
    de: Miau.
    es: Miau.
    fr: Miaou.

chatter cat-pond who=cat room=waterfall after=waterfall-pond
  walk cat waterfall/pond-side
  cat: Mrrp?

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
    fr: C'est une nouvelle feuille ? Elle te va bien.

chatter juniper-mist who=juniper room=waterfall after=waterfall-falls
  walk juniper waterfall/flowers-side
  juniper: Deep breaths, everyone. And photosynthesise.
    de: Tief einatmen, alle zusammen. Und Fotosynthese.
    es: Respirad hondo. Y ahora, fotosíntesis.
    fr: On inspire bien fort. Et on photosynthétise.

chatter okoro-umbrella who=okoro room=jurassic after=jurassic until=egypt-crates
  okoro: Now, what did I come in for?
    de: Was wollte ich hier noch gleich?
    es: ¿A qué había venido yo?
    fr: Voyons, qu'étais-je venu chercher ?

chatter okoro-rex who=okoro room=jurassic after=jurassic-rex
  walk okoro jurassic/rex-side
  okoro: You don't look a day over sixty million.
    de: Keinen Tag älter als sechzig Millionen.
    es: No aparentas ni sesenta millones.
    fr: On ne te donnerait pas soixante millions.

chatter okoro-scroll who=okoro room=egypt after=egypt-scrolls
  walk okoro egypt/scrolls-side
  okoro: Bird, bird, foot, wavy line. How true.
    de: Vogel, Vogel, Fuß, Welle. Wie wahr.
    es: Pájaro, pájaro, pie, onda. Qué gran verdad.
    fr: Oiseau, oiseau, pied, vague. Comme c'est vrai.

chatter inspector-hum who=inspector room=egypt after=trap
  inspector: I am humming. It is permitted.
    de: Ich summe. Das ist zulässig.
    es: Estoy tarareando. Está permitido.
    fr: Je fredonne. C'est autorisé.

chatter inspector-clock who=inspector room=lobby after=lark
  walk inspector lobby/clock
  inspector: I wonder how that clock works.
    de: Wie diese Uhr wohl funktioniert?
    es: Me pregunto cómo funcionará ese reloj.
    fr: Je me demande comment marche cette horloge.
