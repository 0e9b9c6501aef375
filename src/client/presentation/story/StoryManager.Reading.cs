// What the player does with the book: read, pay to read early, take rewards, read again.
public sealed partial class StoryManager
{
    private const string PurchaseIcon = "Icon_Guild_Normal";

    /// <summary>
    /// The chapter loses its new dot on the attempt, whether or not the read succeeds. A free read
    /// goes straight to the server; a forced one asks for payment first, and does nothing when the
    /// episode has no price, because a null price does not match the pattern.
    /// </summary>
    public void TryReadEpisode(StoryEpisodeData storyEpisodeData, bool forceRead)
    {
        if (GetStoryChapterPlayData(storyEpisodeData.ChapterIndex) is { } chapter)
            IndicatorManager.StoryIndicatorInformation.RemoveChapterNewIndicator(chapter);

        if (!forceRead)
            PacketFlow_Story.Send_CS_StoryComplete(storyEpisodeData.EpisodeIndex, false, 0);
        else if (storyEpisodeData.ForceOpenPrice is var (currency, price))
            AskToPay(storyEpisodeData.EpisodeIndex, currency, price);
    }

    public void TryReceiveEpisodeReward(StoryEpisodeData storyEpisodeData) =>
        PacketFlow_Story.Send_CS_StoryReward(storyEpisodeData.ChapterIndex, storyEpisodeData.EpisodeIndex);

    public void TryReceiveChapterReward(StoryChapterData storyChapterData) => PacketFlow_Story.Send_CS_StoryReward(storyChapterData.ChapterIndex, 0);

    /// <summary>
    /// Plays the dialogue without telling the server or changing a record. The dialogue row is
    /// looked up first, so no empty talk screen opens when it is missing.
    /// </summary>
    public void ReplayStoryEpisode(int storyEpisodeIndex)
    {
        if (StoryEpisodeDataTable.instance.GetStoryEpisodeData(storyEpisodeIndex) is not { } row)
            return;

        if (EventSayDataTable.instance.Get(row.EventSayIndex) is null)
            Debug.LogWarning($"Episode {storyEpisodeIndex} has no dialogue {row.EventSayIndex}.");
        else
            UIManager.instance.Open<UI_Story_TalkMax>().StartSpeech(row.EventSayIndex);
    }

    public void ReadEpisode(int episodeIndex)
    {
        if (ChapterOf(episodeIndex) is not { } chapter)
            return;

        ReplayStoryEpisode(episodeIndex);
        // The counts have to move before the event, because StoryIndicatorInformation judges the
        // chapter again from them.
        chapter.EpisodeRead(episodeIndex);
        OnEpisodeReaded.Do(chapter.CategoryIndex, chapter.Index, episodeIndex);
    }

    /// <param name="episodeIndex">0 for the chapter's own reward.</param>
    public void RewardReceived(int chapterIndex, int episodeIndex, RewardToInvenResult rewards)
    {
        // An episode's chapter is found through its own table row, not through chapterIndex. The
        // number 0 of a chapter reward finds no such row and falls to the second branch.
        if (ChapterOf(episodeIndex) is { } owner)
        {
            owner.EpisodeRewardReceived(episodeIndex);
            OnEpisodeRewardReceived.Do(owner.CategoryIndex, owner.Index, episodeIndex);
            // Taking this reward makes the next episode the one to read. If its conditions were
            // met earlier, no later check will report it, so it is announced here. After the last
            // episode there is no next.
            if (owner.GetNextStoryEpisodePlayDataWithStoryEpisodeIndex(episodeIndex) is { IsLimited: false } next)
                OnEpisodeOpened.Do(owner.CategoryIndex, owner.Index, next.Index);
        }
        else if (episodeIndex == 0 && GetStoryChapterPlayData(chapterIndex) is { } chapter)
        {
            chapter.ChapterRewardReceived();
            OnChapterRewardReceived.Do(chapter.CategoryIndex, chapterIndex);
        }
        UI_RewardItem_Popup.DisplayReward(rewards, 0, null);
    }

    private static void AskToPay(int episodeIndex, CurrencyType currency, int price)
    {
        var (account, isCash) = (UserDataStorage.AccountInfo.Value, currency == CurrencyType.CharacterCash);
        var own = account.GetCurrency(currency, 0);
        // User cash may fill up a lack of CharacterCash, so there the price is held against the
        // CASH amount. Gold has to cover the price by itself.
        if ((isCash ? account.GetCurrency(E_PRICE_TYPE.CASH) : own) < price)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, isCash ? TextEnum.MESSAGE_UI_GameResult_Popup_08 : TextEnum.MSG_FAIL_GOLD);
            return;
        }

        // The missing part is paid in user cash: a price of 100 with 70 owned gives 30, and with
        // 150 owned gives 0. Gold has passed the test above, so it gives 0 as well.
        var (title, question, userCash) = (TextEnum.UI_Story_1.Text(), TextEnum.UI_Story_13.Text(), (int)Math.Max(0, price - own));
        if (userCash == 0)
        {
            UI_BMessageBox.ShowPay(title, question, price, currency, useCancelButton: true, int.MaxValue).OnOK = Pay;
            return;
        }

        var popup = UIManager.instance.Open<UI_Purchase_Popup>();
        popup.UpdateViewSubImage(title, question, PurchaseIcon, userCash, own);
        popup.OnClosed += OnClosed;

        void OnClosed(DialogResults result)
        {
            // Taken off at the first closing, so that one question leads to one payment at most.
            popup.OnClosed -= OnClosed;
            if (result == DialogResults.Ok)
                Pay();
        }

        // Sends the user cash part that the player was shown. The balances change later, with the
        // reply.
        void Pay() => PacketFlow_Story.Send_CS_StoryComplete(episodeIndex, true, userCash);
    }

    /// <summary>
    /// Null for an unknown episode, and also for one whose chapter is not in this character's book.
    /// </summary>
    private StoryChapterPlayData? ChapterOf(int episodeIndex) =>
        StoryEpisodeDataTable.instance.GetStoryEpisodeData(episodeIndex) is { } row ? GetStoryChapterPlayData(row.ChapterIndex) : null;
}
