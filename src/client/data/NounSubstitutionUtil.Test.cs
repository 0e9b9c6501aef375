// For developers: reads out sample sentences, one box after the other.
public sealed partial class NounSubstitutionUtil
{
    /// <summary>
    /// Filled completely by Test before the first box opens, then emptied by ShowNextSentence, one
    /// sentence for each box.
    /// </summary>
    private readonly Queue<string> testData = [];

    public bool TestStarted { get; private set; }

    /// <summary>Only the first call does something.</summary>
    public void Test()
    {
        if (TestStarted)
            return;

        TestStarted = true;
        foreach (var sentence in (ReadOnlySpan<string>)
        [
            "---- begin ----",
            "<color=#3CF0B4><mob=1></color><을> 처치하세요.",
            "<onlyusejongsung=강><이> 흐르고 <onlyusejongsung=나무><이> 자랍니다.",
            "<onlyusejongsung=칼><과> <onlyusejongsung=방패><을> 챙기세요.",
            "<quest=1><은>, <npc=1><과> <title=1><을>, <item=1><이>, <rank=1><은>",
            "<text=301><을>, <harvest=1><이>, <skill=1><은>, <shop-product=1><과> <map=1001><을>, <siege=1><이>",
            "<user> 님, <job><은> <heroname><과> 함께합니다.",
            "<item=1=2><을> <item=0><을>",
            "---- end ----",
        ])
        {
            testData.Enqueue(sentence);
        }
        ShowNextSentence();
    }

    /// <summary>
    /// Each closed box calls this again, and an empty queue ends the chain.
    /// </summary>
    private void ShowNextSentence()
    {
        // Do runs only when the box is due, so names come from the player's state at that moment.
        // In Korean, 강 with <이> reads 강이, while 나무 with <이> reads 나무가.
        if (testData.TryDequeue(out var sentence))
            UI_BMessageBox.Show("테스트", Do(sentence).text).WhenClosed(_ => ShowNextSentence());
    }
}
