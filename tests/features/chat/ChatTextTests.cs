/*
 * Checks the chat's helpers that need neither server nor window: cleaning typed text, packing
 * voice samples, finding emoticon keywords and refusing malformed links.
 */
namespace Tests;

public class ChatTextTests
{
    /// <summary>
    /// The emoji takes two UTF-16 units, so a limit of 3 would cut it in half after "ab"; it is
    /// dropped whole. Of four stacked accents two stay.
    /// </summary>
    [Theory]
    [InlineData("<size=900>big</size", 70, "〈size=900〉big〈/size")]
    [InlineData("a\n[System]\0\u202E\u200B b", 70, "a [System] b")]
    [InlineData("ab😀", 3, "ab")]
    [InlineData("e\u0301\u0301\u0301\u0301x", 70, "e\u0301\u0301x")]
    [InlineData(" \u0007 ", 70, "")]
    public void A_players_text_becomes_plain_words(string typed, int limit, string shown) => Assert.Equal(shown, PlayerText.Sanitize(typed, limit));

    /// <summary>
    /// A sample is the digits times ten to the minus |exponent|, and the exponent's sign is the
    /// sample's own: -0.0372 becomes -3 and 37, heard as -0.037. What is too quiet becomes 0 and 0.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 2, 50, 0.5f)]
    [InlineData(-0.0372f, -3, 37, -0.037f)]
    [InlineData(1f, 1, 10, 1f)]
    [InlineData(-1f, -2, 100, -1f)]
    [InlineData(0.00005f, 0, 0, 0f)]
    public void A_sample_travels_as_exponent_and_digits(float sample, sbyte exponent, byte digits, float heard)
    {
        var packed = VoiceChat.ToByteArray8bit([sample]);
        Assert.Equal([(byte)exponent, digits], packed);
        Assert.Equal(heard, VoiceChat.Decompress(VoiceChat.Compress(packed), 2).Single(), 0.00001f);
    }

    [Fact]
    public void A_hostile_voice_is_bounded_in_length_and_loudness()
    {
        // Each pair is exponent 0 with digits 255, which would be 255 times full loudness; it has
        // to come out as 1.
        var shout = VoiceChat.Compress([.. Enumerable.Range(0, 10_000_000).Select(static i => (byte)(i % 2 * 255))]);
        var samples = VoiceChat.Decompress(shout, uint.MaxValue);
        Assert.Equal((VoiceChat.MaxRawLength / 2, 1f), (samples.Length, samples.Max()));
        // Bytes that cannot be unpacked turn into silence of the claimed length: 9 raw bytes make
        // 9 / 2 = 4 samples.
        Assert.Equal(new float[4], VoiceChat.Decompress([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12], 9));
    }

    /// <summary>
    /// The result is the index of the keyword's last character in the whole text, or -1. In "abd"
    /// the search goes on towards "abc", fails at d and falls back to "ab".
    /// </summary>
    [Theory]
    [InlineData("abcd", 0, 2)]
    [InlineData("abd", 0, 1)]
    [InlineData("xab", 1, 2)]
    [InlineData("ax", 0, -1)]
    [InlineData("ab", 2, -1)]
    public void The_longest_keyword_is_found(string text, int start, int last)
    {
        var keywords = new EmoticonKeywordFilterNode();
        keywords.Insert("ab", 0);
        keywords.Insert("abc", 0);
        Assert.Equal(last, keywords.Search(text, start));
    }

    /// <summary>
    /// Three fields are too few, the eighth field holds a list, the fourth holds 70000: each has to
    /// end in a FormatException.
    /// </summary>
    [Theory]
    [InlineData("chatcharacterinfo", "1,2,Ann")]
    [InlineData("invenitem", "5,100,7,3,10,2500,1,9 11 12,0,0,False,0,0,0")]
    [InlineData("InvenItem", "5,100,7,70000,10,2500,1,0,0,0,False,0,0,0")]
    public void A_malformed_link_is_refused(string kind, string fields) => Assert.Throws<FormatException>(() => UtilCode.MakeChatLinkObject(kind, fields, out _));
}
