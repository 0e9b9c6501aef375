/*
 * Checks how talks are typed, shown, chained and ended. Greetings plays real talks with clicks and
 * keys, first a bubble through ReadBubble and then the portrait screen. TalkChains puts its own
 * rows into the talk table, and Play lists the rows that come up. The state is read from
 * EventSayManager.instance, where IsShowEventSay tells that a talk runs and IsWaitTalkEvent that
 * it holds the player; a bubble runs without holding him.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;
using static Brask.DataTypes.EventSayData.SAY_TYPE;

namespace Tests;

/// <summary>Talks in bubbles and with portraits.</summary>
public class TalkWalks
{
    private const int Elder = 120501, Guard = 120505;

    private static EventSayManager Talks => EventSayManager.instance;

    /// <summary>
    /// The length counts raw characters, tags included. In the first text, 2 ends inside the
    /// opening tag, so the text runs on to the first letter behind it and the tag is closed after
    /// that; 8 ends inside the closing tag and brings the whole tag, but not the e. In the last
    /// text the bracket begins no tag and counts as a letter.
    /// </summary>
    [Theory]
    [InlineData("a<b>cd</b>e", 1, "a")]
    [InlineData("a<b>cd</b>e", 2, "a<b>c</b>")]
    [InlineData("a<b>cd</b>e", 6, "a<b>cd</b>")]
    [InlineData("a<b>cd</b>e", 8, "a<b>cd</b>")]
    [InlineData("<color=#FF0000><b>ab</b></color>c", 1, "<color=#FF0000><b>a</b></color>")]
    [InlineData("<color=#FF0000><b>ab</b></color>c", 25, "<color=#FF0000><b>ab</b></color>")]
    [InlineData("a<b></b>", 2, "a<b></b>")]
    [InlineData("1<2", 2, "1<")]
    public void Typing_never_shows_half_a_tag(string text, int length, string shown) => Assert.Equal(shown, new TypedText(text).Beginning(ref length));

    [Fact]
    public void The_people_of_the_camp_greet_the_player() => Walk.Run(Greetings);

    [Fact]
    public void A_talk_goes_from_view_to_view_and_always_lets_the_player_go() => Walk.Run(TalkChains);

    /// <summary>
    /// The button does not say whom it speaks to, so the hero must have the right NPC as his
    /// target, and stand within 2.5 of him, before it is pressed.
    /// </summary>
    internal static void TalkTo(Walk walk, int index)
    {
        var npc = NPCManager.instance.NPCObjectDic[index];
        Assert.True(((PlayerController)walk.Player.Controllers.BController).StartNavigationByIntersectPosition(npc.Owner.Position, out _));
        walk.Await(() => NPCManager.instance.TargetNPC == npc && Vector3.Distance(npc.Owner.Position, walk.Player.Owner.Position) < 2.5f, "the way to the NPC", seconds: 30);
        walk.StepSeconds(0.5);
        walk.Press("m_NPCTalkBtn");
    }

    private static void Greetings()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE });
        Bystanders.Remove(walk);
        // This leaves the hero beside the Guard with the greeting done, and the next press of the
        // button relies on it.
        ReadBubble(walk);

        // Whoever has been greeted may speak to the next one at once, but not begin the same greeting anew.
        walk.Press("m_NPCTalkBtn");
        walk.StepSeconds(0.5);
        var greeting = Talks.CurrentEventSayUI!.m_npcSpeechText!.Text;
        walk.Press("m_NPCTalkBtn");
        // Half a second in, the text may be partly typed. If the second press began it anew, the
        // text would be shorter than what was read before and would not start with it.
        Assert.StartsWith(greeting, Talks.CurrentEventSayUI.m_npcSpeechText.Text, StringComparison.Ordinal);
        TalkTo(walk, Elder);
        var screen = walk.Await<UI_Quest_TalkMax>(static screen => screen.OpenTweenEnd);
        Assert.True(Talks.IsWaitTalkEvent);
        Assert.Contains("Tester", screen.m_npcSpeechText!.Text, StringComparison.Ordinal);
        // This turns the going on by itself off, so ten seconds later the first line must still
        // stand.
        walk.Press(screen.m_autoSkipTogglej!);
        walk.StepSeconds(10);
        Assert.True(screen.IsFirstSay);
        walk.Keep("Elder");

        // The button, a click and the Enter key are three ways to go on, and the talk has to take
        // them one after the other.
        walk.Press(screen.m_nextButtonGameObj);
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.3);
        walk.Press(Key.Enter);
        walk.StepSeconds(0.5);
        Assert.Equal("Portrait_Mage", screen.m_NPCImageSlots[0].m_npcImage.Sprite!.Name);
        // The hero himself answers here: his portrait is in the first slot, and that slot alone
        // has the focus.
        Assert.Equal([true, false, false], screen.m_NPCImageSlots.Select(static slot => slot.IsFocusSlot()));
        // With two people in the talk, the first two slots take the places meant for a pair.
        Assert.Equal(screen.m_NPCPosition2, screen.m_NPCImageSlots[..2].Select(static slot => slot.rectTransform.Place.X));
        walk.Keep("Answer");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Await(() => !Talks.IsShowEventSay);

        // The choice not to go on by itself is kept.
        walk.Press(Key.Space);
        // The same screen object opens again, so the reference from the first talk still serves.
        walk.Await(() => screen.OpenTweenEnd);
        Assert.False(screen.m_autoSkipTogglej!.IsOn);
        // Skipping leads to the last line and stops there; the press on "Anywhere" below is what
        // ends the talk.
        walk.Press(screen.m_skipButtonGameObj);
        walk.StepSeconds(1);
        Assert.Equal("Portrait_Ordan_JOY", screen.m_NPCImageSlots[1].m_npcImage.Sprite!.Name);
        walk.Keep("Last");
        walk.Press("Anywhere");
        walk.Await(() => !Talks.IsWaitTalkEvent);

        // Who has ended it himself is free at once.
        var controller = (PlayerController)walk.Player.Controllers.BController;
        // IsWalkingToClick would stay false if the talk still locked his steps. The walk is broken
        // off right afterwards, so that he stays near enough to speak again.
        walk.Click(walk.Player.Owner.Position + new Vector3(1, 0, 2));
        Assert.True(controller.IsWalkingToClick);
        controller.StopNavigation();

        // Whoever has begun it and gone away finds his hero at work: a minute later it goes to its last line, and then ends.
        walk.Press("m_NPCTalkBtn");
        walk.Await(() => screen.OpenTweenEnd);
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.Frame = 0.1;
        // The limit of 125 seconds is two minutes and a little more, which leaves room for the
        // wait before the last line and for the line itself.
        walk.Await(() => !Talks.IsWaitTalkEvent, seconds: 125);
        // A single try may give an empty message, so up to 50 are made, and one with text is
        // enough.
        Assert.Contains(Enumerable.Range(0, 50), _ => NpcMessageDataTable.instance.GetMessageInEntry(NPCManager.instance.NPCObjectDic[Guard]) != "");
    }

    private static void ReadBubble(Walk walk)
    {
        TalkTo(walk, Guard);
        var bubble = walk.Await<UI_Quest_TalkMin>();
        var text = bubble.m_npcSpeechText!;
        Assert.False(Talks.IsWaitTalkEvent);
        // The text is looked at frame by frame while it is being typed, since half a tag would
        // show for a moment and be gone when the line is complete.
        for (var frame = 0; frame < 8; frame++)
        {
            Assert.DoesNotContain('<', text.ShownText);
            walk.Step();
        }

        var typed = text.Text;
        // The lock of a fight must stop the typing: after ten seconds the text is still the one
        // noted above, and it grows again once the lock is gone.
        QuestManager.instance.Pause(QuestManager.QuestLockType.BattleState);

        // In a fight the comrades stand in its place.
        var panel = QuestManager.instance.UIQuestPartyList!;
        panel.Show(force: false);
        Assert.True(panel.IsLive);
        walk.StepSeconds(10);
        QuestManager.instance.Resume(QuestManager.QuestLockType.BattleState);
        // No step lies between Resume and this check, so the panel has to go with the Resume
        // itself and not a frame later.
        Assert.Equal((typed, false), (text.Text, panel.IsLive));
        walk.StepSeconds(2);
        Assert.True(text.Text.Length > typed.Length);
        walk.Keep("Bubble");
        walk.Await(() => !Talks.IsShowEventSay, seconds: 10);
    }

    private static void TalkChains()
    {
        using var walk = Walk.InField();
        // The chains lead back into themselves: 4 to 1, 12 to 11, 21 to 20, and 30 and 31 name
        // each other in their parameters. A talk left to itself must end in spite of that.
        UseRows(
            Row(1, SMALLSCREEN, 2), Row(2, SMALLSCREEN, 3), Row(3, FULLSCREEN, 4), Row(4, MOVIESCENE, 1, "999999"),
            Row(10, FULLSCREEN, 11), Row(11, FULLSCREEN, 12), Row(12, FULLSCREEN, 11),
            Row(20, SMALLSCREEN, 21), Row(21, FULLSCREEN, 20),
            Row(30, BranchByCharacter, 0, "31/0/0/0/0/0"), Row(31, BranchByCharacter, 0, "30/0/0/0/0/0"));
        List<bool> waits = [];
        Talks.WaitTalkEventChanged.Add(waits.Add);

        Assert.Equal([1, 2, 3], Play(walk, 1));
        // The bubbles of rows 1 and 2 leave him free, the full screen of row 3 holds him, and the
        // end lets him go.
        Assert.Equal([false, true, false], waits);
        // The rows 11 and 12 may come round again before the talk ends, so the first three decide.
        Assert.Equal([10, 11, 12], Play(walk, 10).Take(3));
        Assert.Equal([20, 21], Play(walk, 20));
        // Two branches that lead to each other have no row to show, and the talk must end instead
        // of going round for ever.
        Assert.Empty(Play(walk, 30));

        // A talk that begins while the last one fades is not ended by that.
        Talks.ShowEventSay(3);
        walk.StepSeconds(0.5);
        // Play begins the next talk without a step in between, so the closing of this one is still
        // under way.
        Talks.UIQuestTalkMax.Close();
        Assert.Equal([10, 11, 12], Play(walk, 10).Take(3));

        // Who is struck while he reads can defend himself, and reads on after the fight.
        var (fight, place) = (walk.Player.Controllers.BattleStateController, walk.Player.Owner.Position);
        Talks.ShowEventSay(3);
        fight.RefreshBattleTime();
        fight.RefreshBattleState(false);
        walk.Hold(Key.W, 1);
        // He has to get more than 1 away within the second, with the screen out of sight.
        Assert.True(Vector3.Distance(place, walk.Player.Owner.Position) > 1 && !walk.Sees(nameof(UI_Quest_TalkMax)));
        fight.Clear();
        // Again no step is made first: the end of the fight must bring the screen back at once,
        // and with it the hold on the player.
        Assert.True(Talks.IsWaitTalkEvent && walk.Sees(nameof(UI_Quest_TalkMax)));
    }

    /// <summary>
    /// The show time of 1 keeps a chain short enough for the 15 seconds that Play allows.
    /// </summary>
    private static EventSayData Row(int index, EventSayData.SAY_TYPE type, int next, string parameter = "") =>
        new() { Index = index, SayType = type, NextIndex = next, SayParam = parameter, m_Description = "…", ShowTime = 1 };

    private static void UseRows(params EventSayData[] rows)
    {
        // The rows read so far are let go first, so that the next talk reads the file written
        // here.
        EventSayDataTable.instance.CloseFile();
        TableHelper.WriteBinaryRowEncode(TableHelper.GetFileName_Binary<EventSayData>(), typeof(EventSayData), rows);
    }

    /// <summary>The rows that a talk shows when it is left to itself.</summary>
    private static List<int> Play(Walk walk, int first)
    {
        List<int> shown = [];
        Talks.ShowEventSay(first);
        walk.Await(() =>
        {
            // The condition is asked again and again while the talk runs, and notes a row when it
            // differs from the last one noted. A row that returns after another is therefore
            // listed twice, and index 0 would be missed at the start, because an empty list gives
            // 0 as its last.
            if (Talks.CurrentEventSayUI is var view && view.Exists() && view.CurrentEventSayData is { } row && row.Index != shown.LastOrDefault())
                shown.Add(row.Index);
            return !Talks.IsShowEventSay;
        }, "the end of the talk", seconds: 15);
        // However a chain ends, the player must be free afterwards.
        Assert.False(Talks.IsWaitTalkEvent);
        return shown;
    }
}
