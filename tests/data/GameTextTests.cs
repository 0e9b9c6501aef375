/*
 * Checks the way of a text from its table to the player: lookup by number, insertion of other
 * texts, nouns with Korean particles, plural forms and the masking of forbidden words. The active
 * language and the table instances are static, so the tests that set them hand a static method to
 * FreshProcess. Those that read files write their sources into a temporary folder first, and
 * Dispose deletes it.
 */
using Brask.DataTypes;
using Engine;

namespace Tests;

public sealed class GameTextTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Names_and_their_particles_take_the_place_of_tags() => FreshProcess.Run(SubstituteNouns);

    private static void SubstituteNouns()
    {
        // The position is the number used in the tags. Null at 0 and the empty name at 4 both
        // count as no name, so their tags stay in the text.
        string?[] monsters = [null, "늑대", "곰", "Wolf", ""];
        NounSubstitutionUtil.AddNames("mob", id => monsters[id]);
        // The particle follows the last sound of the noun before it: 늑대 ends in a vowel and takes
        // 를, 곰 ends in a consonant and takes 을. Colour tags and quotation marks between noun and
        // particle are passed over. A malformed tag stays while its neighbours are replaced, but
        // an unfilled {0} leaves the whole text as it was.
        var korean = new Dictionary<string, string>
        {
            ["<mob=1><을> 잡자"] = "늑대를 잡자",
            [" < MOB = 2 ><을> "] = "곰을",
            ["<mob=3><은>"] = "Wolf는",
            ["<mob=1><과> <mob=2><을>"] = "늑대와 곰을",
            ["<mob=1> <mob=2><이>"] = "늑대 곰이",
            ["<mob=2><color=#FF0000><이></color>"] = "곰<color=#FF0000>이</color>",
            ["<mob=0><을>"] = "<mob=0><을>",
            ["<mob=4>"] = "<mob=4>",
            ["<mob=1=2><mob=1>"] = "<mob=1=2>늑대",
            ["<mob={0}><mob=1>"] = "<mob={0}><mob=1>",
            ["<mob=1><mob=2"] = "늑대<mob=2",
            ["<onlyusejongsung={0}><을>"] = "<onlyusejongsung={0}><을>",
            ["<onlyusejongsung=5명><이>"] = "5명이",
            ["<color=#FF0000>‘<onlyusejongsung=늑대>’</color><을>"] = "<color=#FF0000>‘늑대’</color>를",
            ["<gender=he/she>"] = "she",
        };
        GameApp.ActiveLanguage = Languages.Korean;
        foreach (var (text, expected) in korean)
            Assert.Equal(expected, NounSubstitutionUtil.instance.Do(text).text);

        // Outside Korean the name is still put in, but the particle tag is left alone.
        GameApp.ActiveLanguage = Languages.Japanese;
        Assert.Equal("늑대<을>", NounSubstitutionUtil.instance.Do("<mob=1><을>").text);
    }

    /// <summary>
    /// The nearest number before the tag counts, so "10 of 1" is singular, as is a text without a
    /// number. A tag without a slash leaves the whole text unchanged, including the valid tag after
    /// it.
    /// </summary>
    [Theory]
    [InlineData("3 <plural=item/items>", "3 items")]
    [InlineData("10 of 1 <plural=item/items>", "10 of 1 item")]
    [InlineData("<plural=item/items>", "item")]
    [InlineData("2 <plural=items> <plural=a/b>", "2 <plural=items> <plural=a/b>")]
    [InlineData("1 coin<plural=/s>, 2 coin<plural=/s>", "1 coin<plural=/s>, 2 coins")]
    public void Words_follow_the_number_before_them(string text, string expected) =>
        Assert.Equal(expected, NounSubstitutionUtil.instance.DoPlural(text));

    [Fact]
    public void Texts_reach_the_player_from_their_source() => FreshProcess.Run(ReadTexts, folder);

    private static void ReadTexts(string folder)
    {
        // In a raw string \n is a backslash and an n, as in a real source file; the expected text
        // below holds a true line break in its place. The spaces around the text must survive as
        // well.
        File.WriteAllText(Path.Combine(folder, "TBL_TEXT.txt"), """
            text_index|text_enum|kr|sound_key
            8|A| as\nit stands |voice
            9|B|{0} <plural=wolf/wolves>|
            10|C|see <text=8>|
            11|D|<text=11>!|
            """);
        TableHelper.BuildBlocks([typeof(TextDataBlock)], folder, Path.Combine(folder, "DataTable"));
        Assets.Open(folder);
        var texts = TextDataTable.instance;

        Assert.Equal(" as\nit stands ", texts.GetText(8));
        Assert.Equal("see  as\nit stands ", texts.GetText(10));
        // Text 11 contains itself, so insertion has to stop after some rounds; what remains is the
        // tag with the marks gathered on the way.
        Assert.EndsWith("<text=11>!!!!!!!!!", texts.GetText(11), StringComparison.Ordinal);
        // The 2 must be filled in before the plural is chosen, as the plural looks for a number in
        // the text.
        Assert.Equal("2 wolves", texts.GetTextFormat((TextEnum)9, 2));
        Assert.Equal("Crash text id 12", texts.GetTextFormat((TextEnum)12, 2));
        // A row with an empty sound cell gives null, a missing row gives an empty string.
        Assert.Equal(("voice", null, ""), (texts.GetSoundKey((TextEnum)8), texts.GetSoundKey((TextEnum)9), texts.GetSoundKey((TextEnum)12)));
    }

    [Fact]
    public void Built_in_texts_speak_the_players_language_or_the_first() => FreshProcess.Run(ReadBuiltInTexts, folder);

    private static void ReadBuiltInTexts(string folder)
    {
        Directory.CreateDirectory(Path.Combine(folder, "Table"));
        // Only an entry that begins with $ is taken as a translation, and the $ is dropped. "only"
        // has none, so text 21 falls back to the Korean column.
        File.WriteAllText(Path.Combine(folder, "Table/TBL_BUILTIN_TEXT.txt"), "index|kr|localize\r\n20|한국|$日本\r\n21|한국|only\r\n");
        Assets.Open(folder);
        var texts = BuiltInTextDataTable.instance;

        GameApp.ActiveLanguage = Languages.Japanese;
        Assert.Equal(("日本", "한국", "Crash text id 22"), (texts.GetText(20), texts.GetText(21), texts.GetText(22)));
        GameApp.ActiveLanguage = Languages.Korean;
        Assert.Equal("한국", texts.GetText(20));
    }

    [Fact]
    public void Forbidden_words_are_masked_and_refused() => FreshProcess.Run(FindForbiddenWords);

    private static void FindForbiddenWords()
    {
        var table = ForbiddenKeywordDataTable.instance;
        table.Fill([]);
        Assert.Equal("free", Masked("free"));

        table.Fill(
        [
            new() { FilterType = 2, Keyword = "ab" }, new() { FilterType = 2, Keyword = "abc" }, new() { FilterType = 2, Keyword = "Cde" },
            new() { FilterType = 2 }, new() { FilterType = 3, Keyword = "x" },
            new() { FilterType = 1, MatchType = 1, Keyword = "gm" }, new() { FilterType = 1, MatchType = 2, Keyword = "admin" }, new() { FilterType = 1, MatchType = 2 },
        ]);

        // The longest word wins, so "abcd" loses abc and not just ab. Masked letters are used up:
        // in "abcde" the c belongs to abc, so Cde no longer matches. Case is ignored, and the x of
        // filter type 3 is not masked.
        Assert.Equal(("***d", "**d x", "****", "***de", "ab is **"), (Masked("abcd"), Masked("abd x"), Masked("ABab"), Masked("abcde"), "ab is " + Masked("ab")));
        // A word found twice is reported once, in the spelling of the table.
        Assert.Equal(["ab"], ForbiddenKeywordHelper.HasForbiddenWordInChat("ABab"));
        Assert.Equal(["admin"], ForbiddenKeywordHelper.HasForbiddenWordInNickname("an admin"));
        // "gm" has match type 1 and is not found inside a longer name, whereas "admin" with type 2
        // is.
        Assert.Empty(ForbiddenKeywordHelper.HasForbiddenWordInNickname("gmx"));

        foreach (var (text, inKorean, inJapanese) in ((string, bool, bool)[])[("name 이름", false, false), ("é", true, false), ("名", true, false), ("😀", true, true)])
        {
            GameApp.ActiveLanguage = Languages.Korean;
            Assert.Equal(inKorean, ForbiddenKeywordHelper.HasForbiddebUnicode(text));
            GameApp.ActiveLanguage = Languages.Japanese;
            Assert.Equal(inJapanese, ForbiddenKeywordHelper.HasForbiddebUnicode(text));
        }
    }

    private static string Masked(string text)
    {
        ForbiddenKeywordHelper.ReplaceForbiddenWordInChat(ref text);
        return text;
    }
}
