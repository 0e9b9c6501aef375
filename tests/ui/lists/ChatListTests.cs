/*
 * Drives a scrolling list whose lines differ in height and checks where the lines lie and when the
 * view follows the newest one. The constructor builds the list by hand and gives it delegates over
 * heights and shown, which the tests change before they call Resize or UpdateRect.
 */
using Engine;

namespace Tests.UI;

/// <summary>Lines of 40, 60 and 80, of which 100 are seen.</summary>
public class ChatListTests : ListTest
{
    private readonly List<float> heights = [40, 60, 80];
    private readonly Dictionary<SceneObject, ulong> shown = [];
    private readonly UI_ScrollViewTemplateFlexable list;
    /// <summary>
    /// firstLine is the number of the line at index 0. It grows when the oldest line goes, so a
    /// line keeps its number while its index shifts.
    /// </summary>
    private int firstLine = 1, moves;

    public ChatListTests()
    {
        // The owner stays inactive until the list has its boxes and its prototype.
        var owner = new SceneObject("Chat", Manager.Owner) { Active = false };
        owner.Add<ScrollArea>();
        list = owner.Add<UI_ScrollViewTemplateFlexable>();
        list.m_rectViewPort = MakeBox(owner, new(300, 100));
        list.m_rectContent = MakeBox(list.m_rectViewPort.Owner, new(300, 1), TopLeft);
        list.m_proto = MakeBox(list.m_rectContent.Owner, new(300, 20), TopLeft).Owner;
        owner.Active = true;
        list.SetDelegateFunctions(Fill, () => heights.Count, item => shown.GetValueOrDefault(item), index => (ulong)(index + firstLine), () => moves++);
    }

    /// <summary>
    /// A mere measurement must not record the object as showing the line.
    /// </summary>
    private float Fill(SceneObject item, int index, bool onlyMeasure)
    {
        if (!onlyMeasure)
            shown[item] = (ulong)(index + firstLine);
        return heights[index];
    }

    private void Say(float height)
    {
        heights.Add(height);
        list.Resize();
        Step(2);
    }

    private string Placed() => string.Join(' ', list.ItemList.Where(UtilCode.IsActiveGO)
        .Select(item => (Line: shown[item], Box.Of(item).Place.Y)).OrderBy(item => item.Line).Select(item => $"{item.Line}:{item.Y}"));

    [Fact]
    public void Lines_follow_each_other_and_keep_their_objects()
    {
        list.UpdateRect();
        Assert.Equal("1:0 2:-40 3:-100", Placed());
        var second = list.ItemList.First(item => shown[item] == 2);
        // Scrolled by 50, the first line of 40 is out of view, and the others keep their places
        // and objects.
        list.m_rectContent.Place = new(0, 50);
        list.UpdateRect();
        Assert.Equal("2:-40 3:-100", Placed());
        Assert.Equal(2ul, shown[second]);
    }

    [Fact]
    public void It_follows_the_newest_line_but_not_while_the_player_reads()
    {
        list.m_autoScrollWaitTime = 3;
        Say(20);
        // The lines now add up to 200, and less the 100 in view the bottom is at 100.
        Assert.Equal((100, 0), (list.m_rectContent.Place.Y, moves));

        list.m_rectContent.Place = new(0, 60);
        Step();
        Assert.Equal(1, moves);
        Wait(1);
        Say(20);
        Assert.Equal(60, list.m_rectContent.Place.Y);

        // The oldest line goes, and what is read stays where it is.
        list.MoveDown(heights[0]);
        heights.RemoveAt(0);
        firstLine++;
        list.Resize();
        Assert.Equal(20, list.m_rectContent.Place.Y);

        // Together with the earlier second this exceeds the wait of 3, so the list follows again.
        Wait(2);
        Say(20);
        Assert.True(list.IsRectBottom());
    }
}
