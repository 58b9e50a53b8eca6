/*
 * Checks what players type: names, coupon codes, birthdays, phone numbers, forbidden words and
 * lengths. The character checks go through consistsOf, which looks at whole code points, and the
 * digit checks through hasDigitsWithin, which compares place by place. GetRightInputStr joins the
 * nickname checks and tells the player the first reason for a refusal. The checks return true for
 * text that fits, except StrSlangCheck, which returns true for a forbidden one.
 */
#include "client/game/rules/texts/NameRules.h"

#include <algorithm>

#include "client/base/Letters.h"
#include "client/base/Logger.h"
#include "client/data/tables/ChattingLowData.h"
#include "client/services/Toasts.h"

namespace halvard {
namespace {

// The 2,350 syllables of KS X 1001, ascending.
constexpr std::u32string_view commonSyllables =
    U"가각간갇갈갉갊감갑값갓갔강갖갗같갚갛개객갠갤갬갭갯갰갱갸갹갼걀걋걍걔걘걜거걱건걷걸걺검겁것겄겅겆겉겊"
    U"겋게겐겔겜겝겟겠겡겨격겪견겯결겸겹겻겼경곁계곈곌곕곗고곡곤곧골곪곬곯곰곱곳공곶과곽관괄괆괌괍괏광괘괜"
    U"괠괩괬괭괴괵괸괼굄굅굇굉교굔굘굡굣구국군굳굴굵굶굻굼굽굿궁궂궈궉권궐궜궝궤궷귀귁귄귈귐귑귓규균귤그극"
    U"근귿글긁금급긋긍긔기긱긴긷길긺김깁깃깅깆깊까깍깎깐깔깖깜깝깟깠깡깥깨깩깬깰깸깹깻깼깽꺄꺅꺌꺼꺽꺾껀껄"
    U"껌껍껏껐껑께껙껜껨껫껭껴껸껼꼇꼈꼍꼐꼬꼭꼰꼲꼴꼼꼽꼿꽁꽂꽃꽈꽉꽐꽜꽝꽤꽥꽹꾀꾄꾈꾐꾑꾕꾜꾸꾹꾼꿀꿇꿈"
    U"꿉꿋꿍꿎꿔꿜꿨꿩꿰꿱꿴꿸뀀뀁뀄뀌뀐뀔뀜뀝뀨끄끅끈끊끌끎끓끔끕끗끙끝끼끽낀낄낌낍낏낑나낙낚난낟날낡낢남"
    U"납낫났낭낮낯낱낳내낵낸낼냄냅냇냈냉냐냑냔냘냠냥너넉넋넌널넒넓넘넙넛넜넝넣네넥넨넬넴넵넷넸넹녀녁년녈념"
    U"녑녔녕녘녜녠노녹논놀놂놈놉놋농높놓놔놘놜놨뇌뇐뇔뇜뇝뇟뇨뇩뇬뇰뇹뇻뇽누눅눈눋눌눔눕눗눙눠눴눼뉘뉜뉠뉨"
    U"뉩뉴뉵뉼늄늅늉느늑는늘늙늚늠늡늣능늦늪늬늰늴니닉닌닐닒님닙닛닝닢다닥닦단닫달닭닮닯닳담답닷닸당닺닻닿"
    U"대댁댄댈댐댑댓댔댕댜더덕덖던덛덜덞덟덤덥덧덩덫덮데덱덴델뎀뎁뎃뎄뎅뎌뎐뎔뎠뎡뎨뎬도독돈돋돌돎돐돔돕돗"
    U"동돛돝돠돤돨돼됐되된될됨됩됫됴두둑둔둘둠둡둣둥둬뒀뒈뒝뒤뒨뒬뒵뒷뒹듀듄듈듐듕드득든듣들듦듬듭듯등듸디"
    U"딕딘딛딜딤딥딧딨딩딪따딱딴딸땀땁땃땄땅땋때땍땐땔땜땝땟땠땡떠떡떤떨떪떫떰떱떳떴떵떻떼떽뗀뗄뗌뗍뗏뗐뗑"
    U"뗘뗬또똑똔똘똥똬똴뙈뙤뙨뚜뚝뚠뚤뚫뚬뚱뛔뛰뛴뛸뜀뜁뜅뜨뜩뜬뜯뜰뜸뜹뜻띄띈띌띔띕띠띤띨띰띱띳띵라락란랄"
    U"람랍랏랐랑랒랖랗래랙랜랠램랩랫랬랭랴략랸럇량러럭런럴럼럽럿렀렁렇레렉렌렐렘렙렛렝려력련렬렴렵렷렸령례"
    U"롄롑롓로록론롤롬롭롯롱롸롼뢍뢨뢰뢴뢸룀룁룃룅료룐룔룝룟룡루룩룬룰룸룹룻룽뤄뤘뤠뤼뤽륀륄륌륏륑류륙륜률"
    U"륨륩륫륭르륵른를름릅릇릉릊릍릎리릭린릴림립릿링마막만많맏말맑맒맘맙맛망맞맡맣매맥맨맬맴맵맷맸맹맺먀먁"
    U"먈먕머먹먼멀멂멈멉멋멍멎멓메멕멘멜멤멥멧멨멩며멱면멸몃몄명몇몌모목몫몬몰몲몸몹못몽뫄뫈뫘뫙뫼묀묄묍묏"
    U"묑묘묜묠묩묫무묵묶문묻물묽묾뭄뭅뭇뭉뭍뭏뭐뭔뭘뭡뭣뭬뮈뮌뮐뮤뮨뮬뮴뮷므믄믈믐믓미믹민믿밀밂밈밉밋밌밍"
    U"및밑바박밖밗반받발밝밞밟밤밥밧방밭배백밴밸뱀뱁뱃뱄뱅뱉뱌뱍뱐뱝버벅번벋벌벎범법벗벙벚베벡벤벧벨벰벱벳"
    U"벴벵벼벽변별볍볏볐병볕볘볜보복볶본볼봄봅봇봉봐봔봤봬뵀뵈뵉뵌뵐뵘뵙뵤뵨부북분붇불붉붊붐붑붓붕붙붚붜붤"
    U"붰붸뷔뷕뷘뷜뷩뷰뷴뷸븀븃븅브븍븐블븜븝븟비빅빈빌빎빔빕빗빙빚빛빠빡빤빨빪빰빱빳빴빵빻빼빽뺀뺄뺌뺍뺏뺐"
    U"뺑뺘뺙뺨뻐뻑뻔뻗뻘뻠뻣뻤뻥뻬뼁뼈뼉뼘뼙뼛뼜뼝뽀뽁뽄뽈뽐뽑뽕뾔뾰뿅뿌뿍뿐뿔뿜뿟뿡쀼쁑쁘쁜쁠쁨쁩삐삑삔삘"
    U"삠삡삣삥사삭삯산삳살삵삶삼삽삿샀상샅새색샌샐샘샙샛샜생샤샥샨샬샴샵샷샹섀섄섈섐섕서석섞섟선섣설섦섧섬"
    U"섭섯섰성섶세섹센셀셈셉셋셌셍셔셕션셜셤셥셧셨셩셰셴셸솅소속솎손솔솖솜솝솟송솥솨솩솬솰솽쇄쇈쇌쇔쇗쇘쇠"
    U"쇤쇨쇰쇱쇳쇼쇽숀숄숌숍숏숑수숙순숟술숨숩숫숭숯숱숲숴쉈쉐쉑쉔쉘쉠쉥쉬쉭쉰쉴쉼쉽쉿슁슈슉슐슘슛슝스슥슨"
    U"슬슭슴습슷승시식신싣실싫심십싯싱싶싸싹싻싼쌀쌈쌉쌌쌍쌓쌔쌕쌘쌜쌤쌥쌨쌩썅써썩썬썰썲썸썹썼썽쎄쎈쎌쏀쏘"
    U"쏙쏜쏟쏠쏢쏨쏩쏭쏴쏵쏸쐈쐐쐤쐬쐰쐴쐼쐽쑈쑤쑥쑨쑬쑴쑵쑹쒀쒔쒜쒸쒼쓩쓰쓱쓴쓸쓺쓿씀씁씌씐씔씜씨씩씬씰씸"
    U"씹씻씽아악안앉않알앍앎앓암압앗았앙앝앞애액앤앨앰앱앳앴앵야약얀얄얇얌얍얏양얕얗얘얜얠얩어억언얹얻얼얽"
    U"얾엄업없엇었엉엊엌엎에엑엔엘엠엡엣엥여역엮연열엶엷염엽엾엿였영옅옆옇예옌옐옘옙옛옜오옥온올옭옮옰옳옴"
    U"옵옷옹옻와왁완왈왐왑왓왔왕왜왝왠왬왯왱외왹왼욀욈욉욋욍요욕욘욜욤욥욧용우욱운울욹욺움웁웃웅워웍원월웜"
    U"웝웠웡웨웩웬웰웸웹웽위윅윈윌윔윕윗윙유육윤율윰윱윳융윷으윽은을읊음읍읏응읒읓읔읕읖읗의읜읠읨읫이익인"
    U"일읽읾잃임입잇있잉잊잎자작잔잖잗잘잚잠잡잣잤장잦재잭잰잴잼잽잿쟀쟁쟈쟉쟌쟎쟐쟘쟝쟤쟨쟬저적전절젊점접"
    U"젓정젖제젝젠젤젬젭젯젱져젼졀졈졉졌졍졔조족존졸졺좀좁좃종좆좇좋좌좍좔좝좟좡좨좼좽죄죈죌죔죕죗죙죠죡죤"
    U"죵주죽준줄줅줆줌줍줏중줘줬줴쥐쥑쥔쥘쥠쥡쥣쥬쥰쥴쥼즈즉즌즐즘즙즛증지직진짇질짊짐집짓징짖짙짚짜짝짠짢"
    U"짤짧짬짭짯짰짱째짹짼쨀쨈쨉쨋쨌쨍쨔쨘쨩쩌쩍쩐쩔쩜쩝쩟쩠쩡쩨쩽쪄쪘쪼쪽쫀쫄쫌쫍쫏쫑쫓쫘쫙쫠쫬쫴쬈쬐쬔쬘"
    U"쬠쬡쭁쭈쭉쭌쭐쭘쭙쭝쭤쭸쭹쮜쮸쯔쯤쯧쯩찌찍찐찔찜찝찡찢찧차착찬찮찰참찹찻찼창찾채책챈챌챔챕챗챘챙챠챤"
    U"챦챨챰챵처척천철첨첩첫첬청체첵첸첼쳄쳅쳇쳉쳐쳔쳤쳬쳰촁초촉촌촐촘촙촛총촤촨촬촹최쵠쵤쵬쵭쵯쵱쵸춈추축"
    U"춘출춤춥춧충춰췄췌췐취췬췰췸췹췻췽츄츈츌츔츙츠측츤츨츰츱츳층치칙친칟칠칡침칩칫칭카칵칸칼캄캅캇캉캐캑"
    U"캔캘캠캡캣캤캥캬캭컁커컥컨컫컬컴컵컷컸컹케켁켄켈켐켑켓켕켜켠켤켬켭켯켰켱켸코콕콘콜콤콥콧콩콰콱콴콸쾀"
    U"쾅쾌쾡쾨쾰쿄쿠쿡쿤쿨쿰쿱쿳쿵쿼퀀퀄퀑퀘퀭퀴퀵퀸퀼큄큅큇큉큐큔큘큠크큭큰클큼큽킁키킥킨킬킴킵킷킹타탁탄"
    U"탈탉탐탑탓탔탕태택탠탤탬탭탯탰탱탸턍터턱턴털턺텀텁텃텄텅테텍텐텔템텝텟텡텨텬텼톄톈토톡톤톨톰톱톳통톺"
    U"톼퇀퇘퇴퇸툇툉툐투툭툰툴툼툽툿퉁퉈퉜퉤튀튁튄튈튐튑튕튜튠튤튬튱트특튼튿틀틂틈틉틋틔틘틜틤틥티틱틴틸팀"
    U"팁팃팅파팍팎판팔팖팜팝팟팠팡팥패팩팬팰팸팹팻팼팽퍄퍅퍼퍽펀펄펌펍펏펐펑페펙펜펠펨펩펫펭펴편펼폄폅폈평"
    U"폐폘폡폣포폭폰폴폼폽폿퐁퐈퐝푀푄표푠푤푭푯푸푹푼푿풀풂품풉풋풍풔풩퓌퓐퓔퓜퓟퓨퓬퓰퓸퓻퓽프픈플픔픕픗"
    U"피픽핀필핌핍핏핑하학한할핥함합핫항해핵핸핼햄햅햇했행햐향허헉헌헐헒험헙헛헝헤헥헨헬헴헵헷헹혀혁현혈혐"
    U"협혓혔형혜혠혤혭호혹혼홀홅홈홉홋홍홑화확환활홧황홰홱홴횃횅회획횐횔횝횟횡효횬횰횹횻후훅훈훌훑훔훗훙훠"
    U"훤훨훰훵훼훽휀휄휑휘휙휜휠휨휩휫휭휴휵휸휼흄흇흉흐흑흔흖흗흘흙흠흡흣흥흩희흰흴흼흽힁히힉힌힐힘힙힛힝";

// A character passes if one of the given kinds accepts it. Empty text passes too, as no character
// fails, so a caller that needs some text must test for that itself.
bool consistsOf(std::string_view text, auto... kinds) {
    return std::ranges::all_of(codesOf(text), [&](char32_t c) { return (kinds(c) || ...); });
}

// Whether each digit of the text lies between those of the two bounds.
bool hasDigitsWithin(std::string_view text, std::string_view lowest, std::string_view highest) {
    // Texts of another length than the bounds fail, and so do signs that are not digits, since
    // each place lies between two digits. The bounds hold for each place by itself and not for the
    // number as a whole: between "10" and "29" the second digit may be anything from 0 to 9, the
    // first only 1 or 2.
    return std::ranges::equal(lowest, text, std::less_equal()) &&
           std::ranges::equal(highest, text, std::greater_equal());
}

}  // namespace

bool UILogic::StrNameCheck(std::string_view text) {
    return consistsOf(text, isLatinLetter, isHangulSyllable);
}

bool UILogic::StrNickNameCheck(std::string_view text) {
    return consistsOf(text, isLatinLetter, isHangulSyllable, isDecimalDigit);
}

bool UILogic::StrCouponCheck(std::string_view text) {
    return consistsOf(text, isLatinLetter, isDecimalDigit);
}

bool UILogic::IsNickName_Hangle(std::string_view nickName) {
    return consistsOf(nickName, [](char32_t c) {
        // Printable ASCII passes, the space included, but not the straight apostrophe or the
        // backtick; the curly quotes below are accepted.
        if (c >= ' ' && c <= '~') return c != '\'' && c != '`';
        // The binary search needs the syllables in ascending order, so one added out of place
        // could be missed, along with others.
        return c == U'‘' || c == U'’' || std::ranges::binary_search(commonSyllables, c);
    });
}

bool UILogic::StrBirthDayCheck(std::string_view text) {
    // Eight digits as year, month and day. The year begins with 1 or 2, the month with 0 or 1 and
    // the day with 0 to 3. "19901231" passes; "19902231" fails at the 2 that begins its month.
    // This tests the shape and not the calendar.
    return hasDigitsWithin(text, "10000000", "29991939");
}

bool UILogic::StrPhoneNumCheck(std::string_view text) {
    // Ten or eleven digits that begin with 01; the third may be any digit. Hyphens and spaces are
    // refused.
    return hasDigitsWithin(text, "0100000000", "0199999999") ||
           hasDigitsWithin(text, "01000000000", "01999999999");
}

bool UILogic::StrSlangCheck(std::string_view text) {
    enum FilterType { Anywhere, Whole };
    for (auto word : ChattingLowData::NickNameFilterInfoList) {
        // An empty word would be found in any text and so forbid every name.
        if (word->Text.empty()) continue;
        // The comparison is exact, so a word in other capitals does not match. Words with a
        // FilterType other than these two have no effect.
        if (word->FilterType == Anywhere && text.find(word->Text) != text.npos) return true;
        if (word->FilterType == Whole && text == word->Text) return true;
    }
    return false;
}

bool UILogic::StrCheck_CharCnt(std::string_view text, uint32_t nMin, uint32_t nMax) {
    size_t units = 0;
    // Counts UTF-16 units, not characters: a Hangul syllable is 1, while an emoji above U+FFFF is
    // 2. Both limits are inclusive.
    for (char32_t c : codesOf(text)) units += c > 0xffff ? 2 : 1;
    return units >= nMin && units <= nMax;
}

bool UILogic::StrCheck_CharByte(std::string_view text, uint32_t nMinByte, uint32_t nMaxByte) {
    Logger::MessageFormat("Byte : {0}", text.size());
    Logger::MessageFormat("Length : {0}", codesOf(text).size());
    // Counts bytes and not letters: in UTF-8 a Hangul syllable takes three, so a limit of 12
    // leaves room for four syllables or twelve Latin letters.
    return text.size() >= nMinByte && text.size() <= nMaxByte;
}

std::string UILogic::GetRightInputStr(std::string_view inTarget) {
    constexpr uint32_t isEmpty = 10004707, hasSigns = 19000499, isForbidden = 19000500;
    // The order matters: StrNickNameCheck accepts empty text, so that case is asked first, and
    // only the first reason that applies is shown. Length is not looked at here.
    const uint32_t refusal = inTarget.empty()              ? isEmpty
                             : !StrNickNameCheck(inTarget) ? hasSigns
                             : StrSlangCheck(inTarget)     ? isForbidden
                                                           : 0;
    if (!refusal) return std::string(inTarget);
    refuseWith(refusal);
    // Accepted text is never empty, so an empty result tells the caller that the input was refused
    // and that the player has been told why.
    return {};
}

}  // namespace halvard
