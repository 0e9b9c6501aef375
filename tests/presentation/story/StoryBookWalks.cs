/*
 * Plays through the story book as a user would, by pressing its buttons, and checks episode
 * states, indicator dots and gold on the client. The order matters: two episodes are read freely,
 * the third is paid for, and only then can the chapter's reward be taken. After that the second
 * chapter is opened by experience granted on the server. Finish ends each reading, whichever way
 * it began, and ReadEarly covers the paid one.
 */
using Engine;
using Server;
using static StoryEpisodePlayData.EpisodeState;

namespace Tests.Presentation;

public class StoryBookWalks
{
    private const int FirstChapter = 210001, SecondChapter = 210002, EarlyPrice = 2000;

    /// <summary>
    /// Read from the client's account data, so a change on the server shows here only after its
    /// message has arrived.
    /// </summary>
    private static long Gold => UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN);
    private static StoryIndicatorInformation Dots => IndicatorManager.StoryIndicatorInformation;

    [Fact]
    public void A_chapter_is_read_paid_for_and_rewarded_and_a_level_opens_the_next() => Walk.Run(StoryBook);

    private static void StoryBook()
    {
        using var walk = Walk.InField();
        var (first, second) = (StoryManager.instance.GetStoryChapterPlayData(FirstChapter)!, StoryManager.instance.GetStoryChapterPlayData(SecondChapter)!);
        var book = walk.Open<UI_Story>(MainMenuListType.Story);
        walk.StepSeconds(1);
        walk.Keep("Open");
        Assert.Equal(IndicatorState.Attention, Dots.IndicatorState);

        walk.Press(Row(book, first, 0).m_ReadButtonObject);
        walk.Await<UI_Story_TalkMax>();
        walk.StepSeconds(1);
        walk.Press("m_nextButtonGameObj");
        walk.StepSeconds(1);
        walk.Keep("Reading");
        Finish(walk, book, first, 0);
        walk.Press(Row(book, first, 1).m_ReadButtonObject);
        Finish(walk, book, first, 1);
        // The third episode lacks a condition but follows two that were read, so it can be opened
        // for gold.
        Assert.Equal([CanReplay, CanReplay, CanForceOpen], first.StoryEpisodePlayDatas.Select(static episode => episode.State));
        Assert.False(Dots.GetStoryChapterIndicatorState(FirstChapter).HasFlag(IndicatorState.Attention), "What must be paid for lights no dot.");
        walk.Keep("TwoRead");
        Assert.False(UIManager.IsLayerOn(UIManager.instance.GetLayerTransform(UIFrame.Layer.USER, UIFrame.SubLayer.GADGET)), "The play screen shines through the book.");

        ReadEarly(walk, book, first);
        walk.Keep("AllRead");
        walk.Press(book.m_EpisodeView.m_CanReceiveChapterRewardMarker);
        DismissReward(walk);
        Assert.True(first.IsAlreadyReceivedChapterReward);
        walk.Keep("ChapterPaid");

        // A replay brings no reward, so it is left with Escape instead of going through Finish,
        // which would look for a reward button.
        walk.Press(Row(book, first, 0).m_ReplayButtonObject);
        Assert.Equal(210111, walk.Await<UI_Story_TalkMax>().CurrentEventSayData!.Index);
        walk.StepSeconds(0.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);

        walk.Press(book.m_CategoryChaptercrollView.GetSlot(second)!);
        walk.Keep("Locked");
        // Runs in the server's world. The experience raises the level until the second chapter's
        // limit falls, and the client needs a moment to hear of it.
        walk.Server.Run(world => world.Grant(world.Players.Single().Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.EXP, 20_000)));
        walk.Await(() => !second.IsLimited, seconds: 5);
        Assert.True(Dots.GetStoryCategoryIndicatorState(second.CategoryIndex).HasFlag(IndicatorState.New));
        walk.StepSeconds(4);
        walk.Keep("Opened");
        // Presses the row itself, not a button in it, to bring up the conditions.
        walk.Press(Row(book, second, 1));
        walk.Keep("HiddenCondition");
        Assert.True(walk.Sees("???"));

        walk.Press(book.m_CategoryChaptercrollView.GetSlot(first)!);
        // Compares the whole value, not one flag, so the New mark must have gone now that the
        // chapter has been looked at.
        Assert.Equal(IndicatorState.Attention, Dots.GetStoryChapterIndicatorState(SecondChapter));
    }

    /// <summary>
    /// Tries first without enough gold, then with it. The chapter's first two episodes must have
    /// been read, and the gold must still be below the price, or no refusal appears.
    /// </summary>
    private static void ReadEarly(Walk walk, UI_Story book, StoryChapterPlayData chapter)
    {
        var conditions = book.m_EpisodeView.m_LimitConditionView;
        walk.Press(Row(book, chapter, 2));
        walk.Keep("Conditions");
        walk.Press(conditions.m_ForceOpenButtonObject);
        var refusal = walk.Await<UI_BMessageBox>();
        Assert.Equal(TextEnum.MSG_FAIL_GOLD.Text(), refusal.TextContents);
        walk.Press(refusal.m_uiButtonOk);

        // The grant changes the character on the server, and the message sent with its result
        // tells the client about the new gold.
        walk.Server.Run(world =>
        {
            var player = world.Players.Single();
            player.Send(new SC_RewardToInvenResult
            {
                result = E_RESULT.SUCCESSED,
                invenResult = world.Grant(player.Character, E_REWARD_WHY.CHEAT, Reward.Of(E_REWARD_TYPE.COIN, EarlyPrice)),
            });
        });
        walk.StepSeconds(1);
        // Noted after the second in which the coins arrive. Earlier, the grant and the price would
        // cancel each other out in the check below.
        var before = Gold;
        walk.Press(conditions.m_ForceOpenButtonObject);
        walk.StepSeconds(0.5);
        walk.Keep("Pay");
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
        walk.Await<UI_Story_TalkMax>();
        Assert.Equal(before - EarlyPrice, Gold);
        Finish(walk, book, chapter, 2);
    }

    /// <summary>Skips the rest of the talk and takes the episode's reward.</summary>
    private static void Finish(Walk walk, UI_Story book, StoryChapterPlayData chapter, int episode)
    {
        // A talk must be open or about to open. The reward button is pressed only after the skip
        // has had a second to lead back to the book.
        var talk = walk.Await<UI_Story_TalkMax>();
        walk.StepSeconds(0.5);
        walk.Press(talk.m_skipButtonGameObj);
        walk.StepSeconds(1);
        walk.Press(Row(book, chapter, episode).m_RewardButtonObject);
        DismissReward(walk);
    }

    private static void DismissReward(Walk walk)
    {
        // The reward window gets time to come up before Escape, which would otherwise reach the
        // book behind it.
        walk.StepSeconds(1.5);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
    }

    /// <summary>
    /// Finds the slot anew from the episode's data at each call, so callers need not hold one while
    /// the list changes. The episode counts from 0 within its chapter.
    /// </summary>
    private static UI_Story_Episode_Slot Row(UI_Story book, StoryChapterPlayData chapter, int episode) =>
        (UI_Story_Episode_Slot)book.m_EpisodeView.m_EpisodeScrollView.GetSlot(chapter.StoryEpisodePlayDatas[episode])!;
}
