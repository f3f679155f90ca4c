/*
 * Makes up endless music from a fixed stock of melodies, a quaver at a time. The name picks a
 * place, and that the mood, key, pace and players. NextQuaver goes from the large to the small: a
 * part chooses melody, singer and scale, a bar builds its chord from these, then the accompaniment
 * and the singer add the notes that begin in this quaver. The order matters, since each step reads
 * what the one before has set. Chance varies figures, ornaments, timing and strength, while the
 * melodies follow each other in a fixed order.
 */
#include "engine/audio/Music.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <string_view>

// --- Melodies: eight bars of eight quavers.

enum class Mood { Town, Court, Road, Cave, Contest, Battle, Siege, Boss, War };

struct Melody {
  Mood mood;
  // Digits from 1 to 7: BeginBar gets the digit less one and looks it up in a table of seven.
  std::string_view chords;  // one a bar: steps of the major scale
  // 1 to 5 are the scale's five tones, 6 to 9 the same an octave higher; - holds, . is silent.
  std::string_view tones;
};
// Their order counts, as those of one mood are played one after another as they stand here. In the
// first, 4--34-5- is step 4 for three quavers, 3 for one, then 4 and 5 for two each.
constexpr Melody melodies[] = {
    {Mood::Town, "16451651", "4--34-5- 6-5-3--- 5--65-4- 4-3-2--- 3--45-4- 6-8-7-6- 4--52-3- 1-----.."},
    {Mood::Town, "45364511", "6--56-7- 7--64--- 8--78-9- 8-7-6--- 5-6-7-6- 4-5-7--- 8-7-6-5- 4-----.."},
    {Mood::Town, "13251651", "3--6--5- 4---3--- 2--5--4- 3---2--- 3--6--5- 6--56-8- 7--4--5- 6-----.."},
    {Mood::Town, "63414156", "3---5-6- 4---3--- 5-6-5-3- 4-----.. 5---6-7- 8--76-4- 7--64-3- 5-----.."},
    {Mood::Town, "16456451", "4-654-3- 5---3--- 5-765-4- 4---2--- 3-543-2- 1-3-5--- 4-567-5- 6-----.."},
    {Mood::Town, "12514151", "1-343--- 2-345-3- 4-5-7-5- 4-----.. 6-765-6- 4-343-1- 4-5-4-2- 1-----.."},
    {Mood::Town, "16251651", "3-4-6--- 5-6-5-4- 2--35--- 4-----.. 3-4-6-7- 8---6-5- 4-5-7-4- 6-----.."},
    {Mood::Town, "64156451", "5-5-6-5- 6---5-3- 4-3-4-5- 2-----.. 3-3-5-6- 5-3-5-6- 7-6-4-5- 6-----.."},
    {Mood::Town, "43254511", "6-5-6--- 4-3-4--- 2-3-5-3- 2-----.. 6-5-6-7- 9---7-6- 8-6-4-5- 4-----.."},
    {Mood::Town, "14154151", "6---4-3- 5-6-5--- 4-3-1-3- 2-----.. 5---6-8- 8-7-6-4- 4-5-7-8- 6-----.."},
    {Mood::Town, "25162511", "5--45--- 7--54--- 3--46--- 5-----.. 5--67--- 9--76-7- 8--64-3- 1-----.."},
    {Mood::Town, "11416251", "4-3-4-6- 4-3-1--- 5--65--- 4-----.. 5-5-3-5- 5-4-2--- 4---2-4- 3-----.."},
    {Mood::Court, "15634151", "4-----34 7-----6- 6---5-4- 3-----.. 5-----45 8-----6- 7---4-5- 6-----.."},
    {Mood::Court, "64156151", "8---9-8- 6-----5- 4---5-6- 7-----.. 8---7-8- 9---8-7- 7-6-5-4- 3-----.."},
    {Mood::Court, "14654151", "3---4-6- 5-----6- 8---6-5- 4-----.. 5---6-5- 4---3-1- 2---4-3- 1-----.."},
    {Mood::Court, "16251641", "4---3-4- 6-----5- 5---2-3- 4-----.. 4---6-7- 8---6-5- 6---5-3- 4-----.."},
    {Mood::Court, "41541511", "6-----5- 4---3--- 4---5-6- 5-----.. 6-----8- 7---6-5- 4---3-2- 1-----.."},
    {Mood::Court, "34151241", "3---4-5- 6-----5- 4-----3- 2-----.. 3---4-5- 8-----7- 6---5-4- 6-----.."},
    {Mood::Court, "26415245", "8-----7- 6---5-6- 5-----4- 3-----.. 4---5-6- 7---8-7- 6-----5- 4-----.."},
    {Mood::Court, "36561511", "4---6--- 5---4-3- 4---1-2- 3-----.. 4---6--- 7---6-5- 6---4-3- 1-----.."},
    {Mood::Court, "62254151", "5-----6- 8---7-6- 7-----5- 4-----.. 5-----4- 3---4-5- 6---7-5- 6-----.."},
    {Mood::Court, "15623625", "1---3-4- 6---4--- 6---5-4- 3---2--- 1---3-4- 6---8--- 7---5-4- 6-----.."},
    {Mood::Road, "25264152", "2--45-4- 4--57--- 7--65-4- 3-----.. 5--76-5- 4--31-3- 2--34-3- 2-----.."},
    {Mood::Road, "41524152", "6---5-6- 8---6--- 7-654--- 5-----.. 6---5-6- 9---8--- 7-654-3- 2-----.."},
    {Mood::Road, "24522652", "5---2-3- 5-6-5--- 7--64-2- 2-----.. 5---7-8- 8-6-5-6- 4-5-4-3- 2-----.."},
    {Mood::Road, "24152452", "2-3-5--- 6---5-3- 4--34--- 2-----.. 5-7-8--- 6-7-6-5- 4---2-3- 2-----.."},
    {Mood::Road, "24562522", "2-4-5-4- 5-7-5--- 4-5-4-2- 3-----.. 5-7-8-7- 9-8-7--- 5-7-5-4- 2-----.."},
    {Mood::Road, "62512232", "5--54-5- 7---5--- 4--42-3- 4-----.. 5--57-8- 7---5-4- 3-2-3-4- 2-----.."},
    {Mood::Road, "22662562", "7---5-4- 5---2--- 3-4-5-7- 5-----.. 8---7-5- 7---4--- 5-4-3-1- 2-----.."},
    {Mood::Road, "25656362", "2-2-3-5- 4-3-2--- 5-5-6-8- 7-----.. 8-7-6-5- 6-5-4--- 3-4-5-3- 2-----.."},
    {Mood::Road, "52415512", "4--45-7- 8---7--- 5--76-5- 4-----.. 2--34-5- 7---6-5- 4-5-3-1- 2-----.."},
    {Mood::Road, "22562326", "5-7-7-8- 7---5--- 6-5-4-5- 3-----.. 5-7-7-8- 9---8--- 7-6-5-4- 5-----.."},
    {Mood::Road, "24156262", "3---2-3- 5-6-5--- 4---3-4- 2-----.. 5---6-7- 8-7-5--- 6---5-3- 2-----.."},
    {Mood::Road, "24652562", "7-8-7-5- 6---5-4- 5-6-5-3- 4-----.. 7-8-7-5- 9---7-6- 5-4-3-4- 2-----.."},
    {Mood::Road, "25562526", "2---5--- 4-5-7-5- 4---2--- 1-----.. 2---5--- 7-8-9-8- 7---5-4- 5-----.."},
    {Mood::Cave, "64364636", "4---6-5- 4---3--- 2---5--- 4-----.. 6---8-7- 6---4--- 5-4-2--- 4-----.."},
    {Mood::Cave, "46364633", "3-4-6--- 7---6--- 5---2--- 4-----.. 8--76--- 4-6-7--- 5--65-3- 2-----.."},
    {Mood::Cave, "63464366", "6---4-5- 7-----5- 6---3-4- 2-----.. 3-4-6-8- 7---5--- 6-5-4-2- 4-----.."},
    {Mood::Cave, "63464636", "7---6-5- 5-----3- 3---4-6- 4-----.. 6---8-6- 7---4--- 5-3-2-3- 4-----.."},
    {Mood::Cave, "36436436", "4-----5- 6---5-4- 3---2--- 4-----.. 6-----7- 8---7-6- 5---4-2- 4-----.."},
    {Mood::Cave, "64643636", "2---3-4- 6---4--- 6---5-4- 3---2--- 2---4-5- 7---6--- 5-4-3-2- 4-----.."},
    {Mood::Cave, "63415156", "7-----6- 5---6-4- 3---4-3- 2-----.. 7-----8- 7---6-4- 5---3-2- 4-----.."},
    {Mood::Cave, "64163646", "4-2-4--- 5-4-3--- 4-3-2--- 1---2--- 4-2-4--- 6-5-4--- 3-4-5-2- 4-----.."},
    {Mood::Cave, "66454636", "6---4-5- 6-----7- 8---7-6- 5-----.. 6---4-3- 2-----3- 4---5-6- 4-----.."},
    {Mood::Contest, "66456156", "5-556-5- 3---2-3- 5-556-7- 7-----.. 8-876-5- 4---3-4- 4-567-4- 5-----.."},
    {Mood::Contest, "45664516", "5-656--- 7--87--- 8--76-5- 5---3--- 5-656-7- 7---9--- 8-7-6-4- 5-----.."},
    {Mood::Contest, "15641541", "4-446-4- 7---4-5- 6-5-3-5- 5-----.. 4-446-5- 7---9-7- 5-6-5-3- 4-----.."},
    {Mood::Contest, "61456156", "5--65--- 4--64--- 5-5-6-8- 7-----.. 8--98--- 6-8-6-4- 7-6-4-3- 5-----.."},
    {Mood::Contest, "66452325", "6-6-5-6- 8---6--- 5-5-4-5- 7-----.. 8-8-7-8- 9---8--- 7-6-5-7- 6-----.."},
    {Mood::Contest, "51243636", "4-456-5- 4-3-4--- 5-567-6- 5-----.. 8-876-7- 6-5-6--- 4-345-6- 5-----.."},
    {Mood::Contest, "63663625", "8---6-5- 6-5-4--- 5---6-7- 8-----.. 9---8-7- 8-7-6--- 7-6-5-3- 4-----.."},
    {Mood::Contest, "25251266", "5--67-5- 6--54-3- 5--67-8- 7-----.. 8--98-6- 7--65-4- 3-4-5-6- 5-----.."},
    {Mood::Contest, "62656411", "3-5-5-6- 5-3-2--- 3-5-6-8- 7-----.. 8-8-6-7- 5-6-4--- 3-5-4-3- 1-----.."},
    {Mood::Contest, "66563256", "6--65-4- 5-6-8--- 7--76-5- 6-----.. 8--89-8- 7-6-5--- 4--56-4- 5-----.."},
    {Mood::Contest, "62515636", "5-3-5-6- 7-6-5--- 6-4-6-7- 8-----.. 9-8-7-6- 8-7-5--- 6-5-4-3- 5-----.."},
    {Mood::Contest, "36256611", "8-898-6- 5---6--- 7-787-5- 4---5--- 6-676-5- 3-4-5--- 8-7-6-7- 6-----.."},
    {Mood::Contest, "51251525", "4-6-6-5- 4-6-8--- 7-8-7-5- 6-----.. 4-6-6-5- 4-6-9--- 8-7-5-7- 6-----.."},
    {Mood::Contest, "26265626", "7-7-8-7- 5---4-5- 7-7-8-9- 8-----.. 6-6-7-6- 5---3-4- 5-6-7-6- 5-----.."},
    {Mood::Contest, "15656361", "1-3-4-5- 6--54--- 3-4-5-6- 7-----.. 8-6-5-6- 8--76--- 5-4-3-4- 6-----.."},
    {Mood::Battle, "64566456", "5--53-5- 6-----5- 4--57-5- 5-----3- 8--76-5- 6-765--- 7--64-5- 5-----.."},
    {Mood::Battle, "45364566", "6--5--7- 7-----4- 8--8--7- 6---5--- 6--5--7- 7---9--- 8------- ..5-5-5-"},
    {Mood::Battle, "25142366", "7--75-7- 7-654-2- 4--43-4- 5-656--- 7--75-7- 8-874-3- 5--56-8- 5-----.."},
    {Mood::Battle, "24152456", "2--25-7- 6-565--- 4--46-8- 7-----.. 7-787--- 6-676-5- 4-5-7-8- 8-----.."},
    {Mood::Battle, "66554456", "8-8-6-5- 5-----56 7-7-4-5- 4-----45 6-6-5-6- 5-676--- 7-8-9-8- 5-----.."},
    {Mood::Battle, "65456546", "5-5-8--- 7-6-4-5- 5-5-6--- 4-----.. 5-5-8--- 7-8-9--- 6-7-6-5- 5-----.."},
    {Mood::Battle, "62456256", "3-355--- 7-765--- 6-656-8- 7-----.. 8-865--- 7-752--- 4-457-9- 8-----.."},
    {Mood::Battle, "66554156", "5---6--- 8-----6- 7---4-5- 4-----.. 5---6-5- 4---6-8- 9---7-4- 5-----.."},
    {Mood::Battle, "62563256", "5--56-8- 7--65--- 4--45-7- 5-----.. 8--89-8- 7--68--- 6--54-7- 5-----.."},
    {Mood::Battle, "25254566", "8---7--- 6--56--- 7---5--- 4--34--- 5---6--- 7--89--- 8-7-6-7- 5-----.."},
    {Mood::Battle, "62436366", "5-5-5-6- 8-----7- 6-6-6-5- 4-----3- 5-5-5-6- 8-----9- 8-7-5-4- 5-----.."},
    {Mood::Battle, "25512526", "2-355--- 4-5-7--- 6-567-5- 4-----.. 5-788--- 7-8-9--- 8-765-7- 5-----.."},
    {Mood::Battle, "36241156", "9---8-7- 8---6-5- 7---5-4- 5-----.. 9---8-7- 8---9--- 7-6-5-4- 5-----.."},
    {Mood::Battle, "62452453", "5-6-5-3- 2-3-5--- 6-7-6-5- 4-5-7--- 8-9-8-7- 6-7-5--- 4-5-6-7- 8-----.."},
    {Mood::Battle, "15641516", "6--64-6- 7-----5- 6--68-7- 5-----.. 8--86-8- 9-----7- 8-7-6-4- 5-----.."},
    {Mood::Battle, "62516233", "5---8--- 7-6-5--- 4---7--- 6-5-4--- 3---6--- 5-6-7-8- 9---8-7- 8-----.."},
    {Mood::Battle, "25652556", "8-785--- 6-564--- 5-453--- 4-5-7--- 8-785--- 9-897--- 6-8-7-4- 5-----.."},
    {Mood::Battle, "64526326", "3--35-3- 6---5--- 4--46-4- 7---5--- 5--58-7- 9---8--- 7--65-4- 5-----.."},
    {Mood::Siege, "65456546", "8-786--- 7-674--- 6-565-6- 7-----.. 8-786-8- 9--87--- 6-6-5-4- 5-----.."},
    {Mood::Siege, "64156456", "5-55--6- 6-65--4- 4-44--5- 7-----.. 8-88--7- 6-66--7- 7-74--4- 5-----.."},
    {Mood::Siege, "66456456", "5--6--5- 3--5--3- 5--6--7- 7-----.. 8--8--7- 6--6--5- 4-457--- 5-----.."},
    {Mood::Siege, "45664536", "6-6-5-6- 7-7-4--- 3-355-6- 5-----.. 6-6-5-6- 7-7-9--- 8-764--- 5-----.."},
    {Mood::Siege, "25256326", "5-5-8-5- 7---6--- 5-5-7-5- 6---4--- 5-5-8-5- 9---8--- 7-6-5-7- 5-----.."},
    {Mood::Siege, "36525656", "8--8--9- 8--6--5- 7--7--8- 7-----.. 6--6--7- 6--5--3- 4--5--7- 5-----.."},
    {Mood::Siege, "62556526", "5-678--- 8-765--- 4-567--- 7-654--- 5-678--- 9-876--- 5-4-5-7- 5-----.."},
    {Mood::Siege, "66262526", "6---5-3- 5-----.. 7---5-4- 5-----.. 8---7-6- 7---8-9- 8---7-4- 5-----.."},
    {Mood::Siege, "25451526", "3-3-5--- 4-4-7--- 6-6-5--- 7-----.. 8-8-6--- 9-9-7--- 8-7-5-4- 5-----.."},
    {Mood::Siege, "15651256", "8-6-8-9- 7-----5- 6-5-6-8- 7-----.. 8-6-8-9- 7-----8- 6-5-4-7- 5-----.."},
    {Mood::Siege, "41526633", "5--5--5- 6-7-8--- 4--4--4- 5-6-7--- 3--3--5- 6-7-8--- 9--8--7- 8-----.."},
    {Mood::Siege, "36514156", "9-9-8-7- 8-----6- 7-7-6-5- 6-----4- 5-5-6-7- 8-----9- 7-6-7-4- 5-----.."},
    {Mood::Siege, "26243626", "5-4-5-7- 8---5--- 7-6-5-4- 5-----.. 8-7-8-9- 8---6--- 5-6-7-4- 5-----.."},
    {Mood::Siege, "24623256", "2--22-3- 5---4--- 5--55-6- 8---7--- 8--88-9- 7---5--- 4--57-4- 5-----.."},
    {Mood::Siege, "26256653", "8---8-7- 5-6-8--- 7---7-5- 4-5-7--- 6---6-5- 3-5-6--- 7-8-9-7- 8-----.."},
    {Mood::Siege, "36541526", "6-8-6--- 5-6-3--- 4-7-4--- 5-----.. 6-8-6--- 9-8-7--- 5-7-4--- 5-----.."},
    {Mood::Siege, "66154156", "5--65--- 8--75--- 4--54--- 7--64--- 5--65--- 8--98--- 7-6-4-7- 5-----.."},
    {Mood::Siege, "25656646", "7-5-7-8- 9---7--- 8-6-5-6- 7-----.. 5-3-5-6- 8---5--- 6-7-5-4- 5-----.."},
    {Mood::Siege, "65241156", "8-886-5- 6-----.. 7-775-4- 5-----.. 8-886-8- 9---8-7- 6-5-7-4- 5-----.."},
    {Mood::Boss, "66436436", "4-456--- 8-7-6--- 3-346--- 5------- 7-786-5- 4-3-4-6- 5-4-2-5- 4-----.."},
    {Mood::Boss, "46434433", "8-86--5- 4-46--5- 4-43--4- 5-----.. 8-86--7- 8---9--- 7-75--3- 2-----.."},
    {Mood::Boss, "66436436", "4---7-6- 6-5-4-6- 4---3--- 2-----.. 6-6-7-6- 8---6-4- 5-5-7-5- 4-----.."},
    {Mood::Boss, "43664636", "8-876--- 5-564--- 4-456-7- 7-----.. 8-876--- 7-764--- 5-4-2-3- 4-----.."},
    {Mood::Boss, "36436246", "4-4-5-4- 6---5--- 4-4-3-2- 4-----.. 6-6-7-6- 8---7--- 6-5-3-2- 4-----.."},
    {Mood::Boss, "64366456", "2--23-2- 4---3--- 2--45-4- 6---5--- 7--78-7- 6---4--- 5--43-2- 4-----.."},
    {Mood::Boss, "63641536", "7---6--- 5-4-5--- 6---4--- 3-2-3--- 7---8--- 7-6-5--- 4-3-2-5- 4-----.."},
    {Mood::Boss, "64156456", "6-564--- 5-453--- 4-342--- 5-----.. 7-876--- 6-754--- 5-4-3-2- 4-----.."},
    {Mood::Boss, "34156436", "4---4-5- 6-5-4--- 7---7-6- 8-7-5--- 4---4-5- 6-7-8--- 7-5-4-2- 4-----.."},
    {Mood::Boss, "45453636", "8-8-7-6- 7-----5- 6-6-5-4- 5-----3- 4-4-5-6- 7-----8- 7-6-5-2- 4-----.."},
    {Mood::Boss, "64154566", "2---4--- 3-4-5--- 4---6--- 5-6-7--- 6---8--- 7-6-5--- 4---2--- 4-----.."},
    {Mood::Boss, "33415646", "5-5-4-2- 4---5--- 6-6-5-4- 7-----.. 8-8-7-5- 6---4--- 3-3-4-5- 4-----.."},
    {Mood::Boss, "51515436", "7--67-5- 6--56-4- 5--45-3- 2-----.. 7--67-5- 8--78-6- 5--45-2- 4-----.."},
    {Mood::Boss, "41524156", "4-6-4-3- 2-----4- 5-7-5-4- 3-----5- 6-8-6-5- 4-----6- 7-5-3-2- 4-----.."},
    {Mood::Boss, "24334156", "9---8-7- 8---6--- 7---5-4- 5-----.. 9---8-7- 6---7--- 5-4-3-5- 4-----.."},
    {Mood::Boss, "43652456", "4--4--3- 4--5--6- 7--7--6- 5-----.. 8--8--7- 6--5--4- 3--2--5- 4-----.."},
    {Mood::Boss, "16464636", "6-7-6-4- 3-4-2--- 4-5-6-5- 4-----.. 6-7-8-7- 6-7-5--- 4-3-5-2- 4-----.."},
    {Mood::War, "61524156", "5---8--- 9--86--- 7---4-5- 5-----.. 6--56--- 8--76--- 4-5-7-6- 5-----.."},
    {Mood::War, "64154126", "5---3-5- 6---5--- 4---3-4- 2-----.. 5---6-7- 8---6--- 7--65-4- 5-----.."},
    {Mood::War, "65434566", "8--78--- 7--64--- 5--65--- 3-----.. 5--56-7- 9---7--- 8-6-5-3- 5-----.."},
    {Mood::War, "65456126", "5--35--- 7---6-4- 5--56--- 7-----.. 8--76--- 8---9-8- 7---5-4- 5-----.."},
    {Mood::War, "22643662", "5---7--- 8-7-5--- 6---5-4- 5-----.. 8---9--- 8-7-6--- 5---4-3- 2-----.."},
    {Mood::War, "25156236", "2--35--- 4--57--- 6--54-3- 2-----.. 5--78--- 7--65--- 4--53-4- 5-----.."},
    {Mood::War, "24514156", "8-----7- 5---6--- 7-----6- 4---5--- 6-----5- 3---4-5- 7---6-4- 5-----.."},
    {Mood::War, "62563656", "5-6-8--- 7-6-5--- 4-5-7--- 5-----.. 6-8-9--- 8-7-6--- 5-7-4--- 5-----.."},
    {Mood::War, "26412362", "7---7-8- 5---4--- 5---5-6- 3-----.. 5---7-8- 9---8-7- 5---4-3- 2-----.."},
    {Mood::War, "62656256", "3--56--- 5--32--- 3--56-8- 7-----.. 8--76--- 5--67--- 6--54-7- 5-----.."},
    {Mood::War, "62456226", "5-----3- 2---3-5- 6-----5- 4-----.. 5-----6- 8---7-6- 7---5-4- 5-----.."},
    {Mood::War, "22152152", "2-5-5--- 7-6-5--- 4-3-4-5- 2-----.. 2-5-5--- 8-7-9--- 7-5-4-3- 2-----.."},
    {Mood::War, "52566226", "9---7-8- 7---5--- 6---4-5- 3-----.. 6---5-6- 8---7--- 5---7-4- 5-----.."},
    {Mood::War, "26152516", "5--45-7- 5---3--- 4--34-5- 2-----.. 7--67-8- 9---7--- 8--76-4- 5-----.."},
    {Mood::War, "66251256", "8---5--- 6-5-3--- 5---7--- 4-----.. 8---9-8- 7-8-5--- 6---7-4- 5-----.."},
};

// Checked while compiling, since Sing finds a tone by its place in the string: one character
// missing would shift all the tones after it.
constexpr bool IsWhole(const Melody& melody) {
  // Eight bars of eight characters and seven spaces between them make 71. The first has to be a
  // tone, because Sing looks one quaver back from a silence, and nothing stands before the first.
  bool isWhole = melody.chords.size() == 8 && melody.tones.size() == 71 && melody.tones[0] > '0';
  for (std::size_t i = 0; isWhole && i < melody.tones.size(); ++i)
    isWhole = i % 9 == 8 ? melody.tones[i] == ' ' : melody.tones[i] != ' ';
  return isWhole;
}
static_assert(std::all_of(std::begin(melodies), std::end(melodies), &IsWhole));

// --- Who plays.

// Strokes of a bar, spread evenly over it; - is none.
using Bar = std::string_view;

struct Singer {
  Instrument instrument;
  Instrument along;     // plays the same, more softly, where the music is loudest
  bool always = false;  // or always, since what is bowed rises slowly
  int octaves = 0;
};
// What is plucked below: 0 is the chord's ground, then its fifth, its octave, and its third and fifth above.
struct Figures {
  float strength;
  // Digits go from 0 to 4, as each is an index into the five tones of m_chord. A part that is sung
  // keeps to one of the last three bars, except where a phrase ends.
  Bar bars[4];  // the first where nobody sings, and where a phrase ends
};
// An ensemble may name fewer than three of these: the bars of the rest have no strokes, so
// Accompany passes over them.
struct Beat {
  Instrument instrument;
  Bar bars[4];  // of a phrase: how loud, up to 9
};
struct Ensemble {
  Singer singers[3];  // in turn
  Instrument grounds, plucks, holds;
  int lowest;  // of what is plucked
  const Figures& figures;
  Beat beats[3];
};

constexpr Figures calm = {0.57f, {"0-123-2-", "0---2-3-", "0-1-3-2-", "0-2-4-3-"}};
constexpr Figures sparse = {0.57f, {"0-1-2---", "0---3---", "0-----3-", "0---4---"}};
constexpr Figures dancing = {0.48f, {"0-132-3-", "0-1-3-2-", "0-23-12-", "0-323-1-"}};
// Sixteen strokes to a bar make two in each quaver, where the other figures have one. Each comes
// half a quaver after the one before.
constexpr Figures driving = {
    0.36f, {"0-002-101-002-10", "0-001-002-001-10", "0-002-001-102-01", "0-001-102-0-3-21"}};

namespace ensembles {

using enum Instrument;
constexpr Ensemble town = {
    .singers = {{Zither, Flute}, {Flute, Zither}, {Fiddle, Lute, true}},
    .grounds = Strings,
    .plucks = Lute,
    .holds = MouthOrgan,
    .lowest = 48,
    .figures = calm,
    .beats = {{WoodBlock, {"", "", "", "----3-4-"}}},
};
constexpr Ensemble court = {
    .singers = {{LongFlute, Harp}, {Zither, Bells}, {Bells, Zither, true}},
    .grounds = Harp,
    .plucks = Harp,
    .holds = Strings,
    .lowest = 43,
    .figures = sparse,
    .beats = {},
};
constexpr Ensemble road = {
    .singers = {{Flute, Lute}, {Lute, Flute}, {Flute, Dulcimer, true}},
    .grounds = Zither,
    .plucks = Zither,
    .holds = MouthOrgan,
    .lowest = 43,
    .figures = calm,
    .beats = {{Drum, {"6---3-2-", "6---3-2-", "6---3-2-", "6---3-33"}}},
};
constexpr Ensemble cave = {
    .singers = {{Ocarina, Zither}, {Zither, Ocarina}, {Ocarina, Harp, true}},
    .grounds = Strings,
    .plucks = Zither,
    .holds = Strings,
    .lowest = 38,
    .figures = sparse,
    .beats = {{Bells, {"", "", "----3---", ""}}},
};
constexpr Ensemble contest = {
    .singers = {{Shawm, Lute}, {Lute, Dulcimer, true}, {Flute, Dulcimer, true}},
    .grounds = Dulcimer,
    .plucks = Dulcimer,
    .holds = MouthOrgan,
    .lowest = 48,
    .figures = dancing,
    .beats = {{Drum, {"6---4-2-", "6--34-2-", "6---4-2-", "6-4-5-55"}},
              {WoodBlock, {"--4---4-", "--4---4-", "--4---4-", "--4-4-4-"}},
              {Cymbal, {"", "", "", "------6-"}}},
};
// A bar of a single stroke, like the cymbal's, sounds at its very beginning, here once in four
// bars. Drum has sixteen strokes a bar and ends a phrase by swelling from 4 to 6.
constexpr Ensemble battle = {
    .singers = {{Fiddle, Lute, true}, {Flute, Lute, true}, {Lute, Fiddle, true}},
    .grounds = Strings,
    .plucks = Zither,
    .holds = Strings,
    .lowest = 38,
    .figures = driving,
    .beats = {{GreatDrum, {"7---4---", "7---4---", "7---4---", "7---5-55"}},
              {Drum, {"--3--3-4--3--3-4", "--3--3-4--3--3-4", "--3--3-4--3--3-4", "--3--3-4-4444456"}},
              {Cymbal, {"6", "", "", ""}}},
};
constexpr Ensemble siege = {
    .singers = {{Flute, Shawm, true}, {Fiddle, Lute, true}, {Shawm, Fiddle, true}},
    .grounds = Strings,
    .plucks = Zither,
    .holds = Strings,
    .lowest = 38,
    .figures = driving,
    .beats = {{GreatDrum, {"5---3---", "5---3---", "5---3---", "5---3-34"}},
              {Kettledrum, {"4-------", "4-------", "4-------", "4---3444"}},
              {Cymbal, {"7", "", "", ""}}},
};
// The shawm plays an octave below what is written. The bells join it in the loudest parts, in that
// same lower octave, since the tone is moved before either is added.
constexpr Ensemble boss = {
    .singers = {{Ocarina, Dulcimer, true}, {Shawm, Bells, false, -1}, {Fiddle, Lute, true}},
    .grounds = Strings,
    .plucks = Zither,
    .holds = Strings,
    .lowest = 38,
    .figures = driving,
    .beats = {{Kettledrum, {"6--6--4-", "6--6--4-", "6--6--4-", "6--63344"}},
              {GreatDrum, {"7-------", "7-----3-", "7-------", "7---5-57"}},
              {Gong, {"6", "", "", ""}}},
};
constexpr Ensemble war = {
    .singers = {{Flute, Zither}, {Fiddle, Zither, true}, {LongFlute, Zither}},
    .grounds = Strings,
    .plucks = Zither,
    .holds = MouthOrgan,
    .lowest = 43,
    .figures = calm,
    .beats = {{GreatDrum, {"5-----2-", "5-----2-", "5-----2-", "5---2-33"}}},
};

}  // namespace ensembles

// --- Places.

struct Place {
  std::string_view name;  // the first one counts whose name the music's contains
  Mood mood;
  int key;   // half tones from D
  int pace;  // beats a minute
  const Ensemble& ensemble;
  float volume;
};
// Longer names stand before those they contain: after Fight, FightBG_Boss would never be found.
// The last entry has to fit whatever the others leave, as PlaceOf uses what it finds unchecked.
constexpr Place places[] = {
    {"FightBG_Boss", Mood::Boss, -2, 124, ensembles::boss, 1.14f},
    {"FightBG_Hard", Mood::Siege, 2, 138, ensembles::siege, 1.05f},
    {"Fight", Mood::Battle, 0, 130, ensembles::battle, 1.75f},
    {"WarBG_Battle", Mood::Siege, -2, 134, ensembles::siege, 1.02f},
    {"WarBG_Idle", Mood::War, -5, 76, ensembles::war, 1.77f},
    {"WarBG_Prepare", Mood::War, 2, 106, ensembles::war, 1.15f},
    {"WarBG", Mood::War, 0, 96, ensembles::war, 1.15f},
    {"Mine", Mood::Cave, -2, 66, ensembles::cave, 1.24f},
    {"Expedition", Mood::Road, 0, 92, ensembles::road, 1.17f},
    {"PVPSystem", Mood::Contest, 2, 100, ensembles::contest, 1.12f},
    {"Peaked", Mood::Contest, -2, 108, ensembles::contest, 1.16f},
    {"WD", Mood::Contest, 0, 96, ensembles::contest, 1.15f},
    {"Lobby", Mood::Town, -2, 76, ensembles::town, 1.24f},
    {"RewardArmy", Mood::Road, 2, 80, ensembles::road, 1.2f},
    {"", Mood::Court, -5, 72, ensembles::court, 1.37f},
};

// So that no melody comes again within five minutes.
constexpr bool HasEnoughMelodies(const Place& place) {
  int count = std::count_if(std::begin(melodies), std::end(melodies),
                            [&](const Melody& melody) { return melody.mood == place.mood; });
  // Eight bars for each melody, and four without a singer after every three of them. The seventeen
  // boss melodies make 136 + 20 = 156 bars.
  int bars = count * 8 + count / 3 * 4;
  // Four beats a bar against five minutes of beats: the boss has 624, and its pace of 124 asks for
  // 620. At 125 it would no longer compile without another melody.
  return bars * 4 >= 5 * place.pace;
}
static_assert(std::all_of(std::begin(places), std::end(places), &HasEnoughMelodies));

static const Place& PlaceOf(const Text& name) {
  return *std::find_if(std::begin(places), std::end(places),
                       [&](const Place& place) { return name.Contains(place.name); });
}

Music::Music(const Text& name, Random chance) : m_place(PlaceOf(name)), m_chance(std::move(chance)) {
  for (const Melody& melody : melodies) {
    if (melody.mood == m_place.mood) m_melodies.push_back(&melody);
  }
  // One more than a multiple of four, so that the music opens with a melody and not with chords
  // alone.
  m_part = 1 + 4 * m_chance.Int(0, 100);
  // The sound device's thread calls NextQuaver and must not allocate. One quaver makes far fewer
  // notes than this, and clearing the list keeps its room.
  m_notes.reserve(64);
}

float Music::QuaverLength() const {
  // A quaver is half a beat, 60 / pace / 2 seconds: 0.417 at a pace of 72.
  return 30.f / m_place.pace;
}

float Music::Volume() const {
  return m_place.volume;
}

// The list belongs to this object and holds good until the next call, which begins by clearing it.
const std::vector<Note>& Music::NextQuaver() {
  m_notes.clear();
  if (m_quaver == 0) BeginPart();
  if (m_quaver % 8 == 0) BeginBar(m_melody->chords[m_quaver / 8] - '1');
  Accompany(m_quaver / 8 % 4, m_quaver % 8);
  if (m_isSung) Sing(m_quaver);
  // Counted on last, as Add still asks which quaver this is. A part without a singer ends after
  // four bars.
  if (++m_quaver == (m_isSung ? 64 : 32)) {
    m_quaver = 0;
    ++m_part;
  }
  return m_notes;
}

// Three melodies, then half of the next one's chords alone. Each melody has another singer, and each round of
// them another key, so that one comes back as it was after six rounds or more.
void Music::BeginPart() {
  constexpr int keys[] = {0, 5, 0, -2};
  // Parts 1, 2 and 3 give melodies 0, 1 and 2. Part 4, which isn't sung, gives 3, and so does part
  // 5, which then sings it. A round is one pass through all melodies of the mood.
  int melody = m_part * 3 / 4, count = m_melodies.size(), round = melody / count;
  m_isSung = m_part % 4;
  m_melody = m_melodies[melody % count];
  // Where the count is a multiple of three, a melody would meet the same singer in every round, so
  // the round is added. Of 12 melodies the first has singer 0, and in the next round (12 + 1) % 3
  // = 1. Other counts shift by themselves.
  m_singer = &m_place.ensemble.singers[(melody + (count % 3 ? 0 : round)) % 3];
  // 62 is D, counted as MIDI does. At a place with key -2 the rounds have the keys 60, 65, 60 and
  // 58.
  m_scale = {62 + m_place.key + keys[round % 4], m_place.mood == Mood::Cave || m_place.mood == Mood::Boss};
  // This relies on the order of Instrument: whatever comes up to Harp counts as plucked.
  bool isPlucked = m_singer->instrument <= Instrument::Harp || m_singer->instrument == Instrument::Bells;
  // Ground, held tones and plucks drop to 0.84 under a plucked singer, and keep their strength
  // under another.
  m_below = m_isSung && isPlucked ? 0.84f : 1;
  // Moves between 0.95 and 1.05 and comes round about every seven parts. Above 1.03 Sing adds the
  // second voice: part 2 has 1.049, part 3 only 1.021.
  m_swell = 1 + 0.05f * std::sin(m_part * 0.9f);
  // Drawn once for the whole part, so that its bars keep one pattern.
  m_figure = m_isSung ? m_chance.Int(1, 4) : 0;
}

// --- Tones.

int Scale::ToneOf(int step) const {
  // Half tones above the key. The dark scale has two steps of a single half tone, from 4 to 5 and
  // from 11 to the next octave; the bright one has none.
  constexpr int bright[] = {0, 2, 4, 7, 9}, dark[] = {0, 4, 5, 9, 11};
  // Step 1 is the key itself. Adding 99 keeps the remainder right below that too: step 6 is the
  // first tone of octave 1, step 0 the last of octave -1.
  int at = (step + 99) % 5, octave = (step + 99) / 5 - 20;
  return key + octave * 12 + (isDark ? dark[at] : bright[at]);
}

// Chords keep to the scale's five tones.
int Music::Nearest(int tone) const {
  auto isIn = [&](int tone) {
    for (int step = 1; step <= 5; ++step)
      if ((tone - m_scale.ToneOf(step)) % 12 == 0) return true;
    return false;
  };
  // Searches both ways at once, and of two equally near the upper one wins. In the dark scale 2
  // half tones above the key lies midway between 0 and 4 and becomes 4.
  int away = 0;
  while (!isIn(tone + away) && !isIn(tone - away)) ++away;
  return isIn(tone + away) ? tone + away : tone - away;
}

// Turns quavers into seconds and puts one note on this quaver's list. The wait counts from the
// start of the quaver; from tells where a glide starts, in half tones from the tone.
void Music::Add(Instrument instrument, int tone, float wait, float quavers, float strength, int from) {
  constexpr float ahead = 0.08f;                     // for who begins early
  constexpr float latest = 0.012f, softest = 0.92f;  // nobody is exact
  // Quavers 0 and 4 of a bar are stressed, the others get 0.95 of that. At most the singer's 0.92
  // becomes 0.966, below the limit of 1 that follows.
  strength *= m_swell * m_chance.Float(softest, 1) * (m_quaver % 4 ? 0.95f : 1);
  m_notes.push_back({instrument, tone, wait * QuaverLength() + ahead + m_chance.Float(0, latest),
                     quavers * QuaverLength(), std::min(1.f, strength), from});
}

// --- Who accompanies.

void Music::BeginBar(int chord) {
  // Half tones from the key to each chord's ground. These seven include all the tones of both
  // five-tone scales.
  constexpr int major[] = {0, 2, 4, 5, 7, 9, 11};
  constexpr int lowest = 36, heldFrom = 54;
  const Ensemble& ensemble = m_place.ensemble;
  // Moves a tone by octaves into the twelve from low on; 120 keeps the remainder from being
  // negative. Tone 62 above 48 gives 48 + 134 % 12 = 50.
  auto above = [](int tone, int low) { return low + (tone - low + 120) % 12; };
  int ground = m_scale.key + major[chord];
  // Only these two are moved into the scale, the ground stays where the major scale has it. For
  // chord 5 in the bright scale the third lies 11 above the key and becomes 12.
  int third = Nearest(m_scale.key + major[(chord + 2) % 7]),
      fifth = Nearest(m_scale.key + major[(chord + 4) % 7]);
  int low = above(ground, ensemble.lowest), middle = ensemble.lowest + 14;
  // With key 60, lowest 48 and chord 1 this is 48, 55, 60, 64, 67.
  m_chord = {low, above(fifth, low), low + 12, above(third, middle), above(fifth, middle)};
  // Held for the whole bar, somewhere from 36 to 47. The third and fifth are put between 54 and
  // 65, so they never cross it.
  Add(ensemble.grounds, above(ground, lowest), 0, 8, 0.52f * m_below);
  for (int tone : {third, fifth}) Add(ensemble.holds, above(tone, heldFrom), 0, 8, 0.35f * m_below);
}

void Music::Accompany(int bar, int quaver) {
  // Those of its strokes that fall into this quaver.
  auto each = [&](Bar strokes, auto play) {
    for (std::size_t i = 0; i < strokes.size(); ++i) {
      // Stroke i of n begins 8 * i / n quavers into the bar. Of 16, stroke 3 comes at 1.5, so
      // quaver 1 plays it with a wait of 0.5. Of 8, each falls right on a quaver.
      float wait = 8.f * i / strokes.size() - quaver;
      if (wait >= 0 && wait < 1 && strokes[i] >= '0') play(strokes[i] - '0', wait);
    }
  };
  const Ensemble& ensemble = m_place.ensemble;
  // The last bar of a phrase returns to figure 0. Each tone rings on to about the end of the bar,
  // where the chord changes.
  each(ensemble.figures.bars[bar == 3 ? 0 : m_figure], [&](int tone, float wait) {
    // The first quaver of a bar is stressed. Where nobody sings the plucks come forward by 1.35,
    // else they may have to give way through m_below.
    float strength = ensemble.figures.strength * (quaver ? 1 : 1.2f) * (m_isSung ? m_below : 1.35f);
    Add(ensemble.plucks, m_chord[tone], wait, 8 - quaver, strength);
  });
  for (const auto& [instrument, bars] : ensemble.beats) {
    each(bars[bar], [&](int loudness, float wait) {
      // Strong strokes sound on the key, those below 6 seven half tones higher. With key 62 a 7
      // has tone 48 and strength 0.7, a 3 has tone 55 and strength 0.3.
      Add(instrument, 46 + m_scale.key % 12 + (loudness < 6 ? 7 : 0), wait, 8, 0.1f * loudness);
    });
  }
}

// --- Who sings.

void Music::Sing(int quaver) {
  // Skips the space after each bar: quaver 8 is character 9, quaver 63 is character 70. Beyond the
  // end all is silent, which also stops the count of held quavers below.
  auto written = [&](int quaver) { return quaver < 64 ? m_melody->tones[quaver + quaver / 8] : '.'; };
  // A held tone was given its whole length when it began.
  if (written(quaver) == '-') return;
  int quavers = 1, step = written(quaver) - '0';
  while (written(quaver + quavers) == '-') ++quavers;
  bool isAdorned = m_chance.Int(0, 2);
  if (written(quaver) == '.') {
    // A phrase has ended: who plucks runs down the strings.
    if (!isAdorned || written(quaver - 1) == '.') return;
    // From step 10 down to step 5, each 0.3 of a quaver after the one before. The last begins at
    // 1.5, within the next quaver, so only the first silent quaver may start a run.
    for (int i = 0; i < 6; ++i) Add(m_place.ensemble.plucks, m_scale.ToneOf(10 - i), i * 0.3f, 2, 0.4f);
    return;
  }
  char next = written(quaver + quavers);
  int way = next - '0' - step;
  // Sung as written when shorter than four quavers, before a silence, or where the next tone is a
  // neighbour already.
  if (quavers < 4 || next == '.' || std::abs(way) == 1 || !isAdorned) return Sing(step, 0, quavers);
  // A long tone leads to the next one, or goes up and back where that is the same.
  Sing(step, 0, quavers - 1);
  // A 3 of four quavers before a 5 becomes 3 for three quavers and 4 for one. Before another 3 it
  // touches the same 4 and comes back.
  Sing(step + (way < 0 ? -1 : 1), quavers - 1, 1);
}

void Music::Sing(int step, float wait, float quavers) {
  const auto& [instrument, along, always, octaves] = *m_singer;
  int tone = m_scale.ToneOf(step) + 12 * octaves;
  // Strings and flutes often glide from one tone to its neighbour, bells can't.
  int from = m_sung - tone;
  // The tone before may come from another part, so a melody can open with a glide. Four half tones
  // are the farthest: from 62 up to 64 the glide starts at -2.
  bool glides = instrument != Instrument::Bells && quavers >= 2 && std::abs(from) <= 4 && m_chance.Int(0, 2);
  Add(instrument, tone, wait, quavers, 0.92f, glides ? from : 0);
  // Set only now, since the glide above starts from the old one.
  m_sung = tone;
  bool isLoudest = m_swell > 1.03f;
  if (always || isLoudest) Add(along, tone, wait, quavers, 0.55f);
}
