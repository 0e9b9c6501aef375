/*
 * Tests the notices that come and go by themselves: stacked message lines, the quest item notice
 * with its queue, and the corner layout of elements. Screens are fed directly and time is moved
 * with Wait, so the expected results depend on the lengths of the waits. Seen reads the message
 * lines as a player would, from the lowest up, leaving out those that are inactive or still
 * fading.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

public class AlarmTests : UITest
{
    private static readonly QuestGroupData Patrol = new() { QuestGroupName = "Patrol", QuestType = QUEST_TYPE.DAILY };

    [Fact]
    public void Three_lines_are_seen_and_each_goes_by_itself()
    {
        var screen = Manager.New<UI_Alarm_Message>();
        foreach (var line in (string[])["one", "two", "three", "four"])
        {
            screen.AddMessage(line, false);
            Wait(0.1);
        }
        Wait(0.6);
        // The fourth line pushed out the oldest, and the newest stands lowest. Seen counts lines
        // with full alpha only, so the wait lets fades finish. It takes the text behind the first
        // tag, which is element 2 after splitting at the angle brackets.
        Assert.Equal(["four", "three", "two"], Seen(screen));

        // Removes the oldest line still shown, here "two".
        screen.RemoveMessage();
        Wait(0.6);
        Assert.Equal(["four", "three"], Seen(screen));
        screen.AddMessage("five", true);
        // After 3.5 seconds the older lines have run out and "five" remains; 1.1 seconds later it
        // has gone too.
        Wait(3.5);
        Assert.Equal(["five"], Seen(screen));
        Wait(1.1);
        Assert.Empty(Seen(screen));
    }

    [Fact]
    public void The_same_quest_item_changes_its_notice()
    {
        var alarms = Manager.New<UI_AlarmManager>();
        alarms.SetQuestItemGet("Fang", "Icon_Star", 1, 5, Patrol);
        alarms.SetQuestItemGet("Herb", "Icon_Star", 1, 2, null);
        alarms.SetQuestItemGet("Herb", "Icon_Star", 2, 2, null);
        // Fang is already on show, so its count changes in place from 1/5 to 3/5. Herb waits
        // behind it, and its second call updates the waiting entry instead of adding another.
        alarms.SetQuestItemGet("Fang", "Icon_Star", 3, 5, Patrol);
        var view = Manager.Get<UI_AlarmGetItem>()!;
        Assert.Equal("<color=#ffffffff>(Patrol)</color> Fang (3/5)", view.m_itemNameText.Text);

        // A boss's result hides it for a while.
        Manager.New<UI_BossReward>();
        Wait(0.1);
        Assert.False(view.Owner.Active);
        Manager.Delete<UI_BossReward>();
        Wait(0.1);
        Assert.Equal("<color=#ffffffff>(Patrol)</color> Fang (3/5)", view.m_itemNameText.Text);

        // Fang's time is over and Herb follows with its latest count. After as long again nothing
        // is left, which proves that Herb was queued once.
        Wait(3.6);
        Assert.Equal("Herb (2/2)", view.m_itemNameText.Text);
        Assert.True(view.Owner.Active);
        Wait(3.6);
        Assert.False(view.Owner.Active);
    }

    [Fact]
    public void A_notice_that_gave_way_to_another_is_shown_again()
    {
        var view = Manager.New<UI_AlarmGetItem>("UI_Alarm_GetItem");
        view.UpdateView(1, "Fang", "Icon_Star", 1, 3, 0);
        Wait(0.5);
        view.Owner.Active = false;
        // The arguments are the same as before, so the view must not skip the call as unchanged:
        // it was switched off from outside and has to come back.
        view.UpdateView(1, "Fang", "Icon_Star", 1, 3, 0);
        Assert.True(view.Owner.Active);
    }

    [Fact]
    public void A_long_name_is_cut_between_its_tags()
    {
        var view = Manager.New<UI_AlarmGetItem>("UI_Alarm_GetItem");
        view.UpdateView(1, $"<color=#ff0000>{new string('W', 200)}</color>", "Icon_Star", 1, 1, 0);
        // The cut falls inside the coloured text, yet the closing tag stays whole in front of the
        // dots. The height check proves that the shortened text fits its box.
        Assert.EndsWith("W</color>...", view.m_itemNameText.Text, StringComparison.Ordinal);
        Assert.True(view.m_itemNameText.PreferredHeight <= view.m_itemNameText.Box.Height);
    }

    /// <summary>
    /// In an area 200 wide with spacing 10, widths 100 and 50 take 160. The third element would end
    /// at 270, so it starts a new row at 40 + 10 = 50. From the right corner, x is minus the width
    /// used so far: -100, then -(100 + 10 + 50) = -160.
    /// </summary>
    [Theory]
    [InlineData(UI_AlignmentContent.Corner.UpperLeft, "0,0 110,0 0,-50")]
    [InlineData(UI_AlignmentContent.Corner.UpperRight, "-100,0 -160,0 -100,-50")]
    [InlineData(UI_AlignmentContent.Corner.LowerLeft, "0,0 110,0 0,50")]
    public void Elements_stand_in_rows_from_a_corner(UI_AlignmentContent.Corner corner, string expected)
    {
        var area = Box.Of(new SceneObject("Area", Manager.Owner));
        area.Size = new(200, 200);
        var content = area.Owner.Add<UI_AlignmentContent>();
        (content.m_StartCorner, content.m_Spacing, content.m_ContentArea) = (corner, new(10, 10), area);
        foreach (var width in (float[])[100, 50, 100])
        {
            var element = Box.Of(new SceneObject("Element", area.Owner));
            element.Size = new(width, 40);
            content.m_ListGridRectTransform.Add(element);
        }
        content.RefreshGirdContent();
        Assert.Equal(expected, string.Join(' ', content.m_ListGridRectTransform.Select(static box => $"{box.Place.X},{box.Place.Y}")));
    }

    /// <summary>From the lowest up.</summary>
    private static IEnumerable<string> Seen(UI_Alarm_Message screen) => screen.m_Messages.Zip(screen.m_Texts)
        .Where(static line => line.First.Owner.Active && line.First.Owner.Get<Group>()!.Alpha == 1)
        .OrderBy(static line => line.First.Place.Y)
        .Select(static line => line.Second.Text.Split('<', '>')[2]);
}
