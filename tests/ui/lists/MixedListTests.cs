/*
 * Checks the list that mixes rows of different kinds and heights. Make builds it with a prototype,
 * a height and a spacing for each kind; the tests then scroll, change the view or the items, and
 * read back which rows stand where. Rows lie downwards, so their Place.Y is the negative of their
 * distance from the start.
 */
using Engine;

namespace Tests.UI;

public class MixedListTests : ListTest
{
    /// <summary>
    /// The string has no row type and takes no room. The rest start at 0, 110, 170, 280 and 340,
    /// and the last one ends at 390.
    /// </summary>
    private readonly List<object> items = [new Chapter("A"), new Episode("b"), new Chapter("C"), "no row is for this", new Episode("d"), new Episode("e")];

    /// <summary>Chapters are 100 high and episodes 50, with 10 between; 150 are seen.</summary>
    private UI_ScrollViewTemplateMultiple Make()
    {
        var owner = new SceneObject("List", Manager.Owner) { Active = false };
        owner.Add<ScrollArea>();
        var list = owner.Add<UI_ScrollViewTemplateMultiple>();
        list.m_RectViewPort = MakeBox(owner, new(300, 150));
        list.m_RectContent = MakeBox(list.m_RectViewPort.Owner, new(300, 1));
        list.m_SlotPrefabDatas =
        [
            new() { Prefab = MakeRow<UI_TestChapterRow>(), Size = 100, Spacing = 10 },
            new() { Prefab = MakeRow<UI_TestEpisodeRow>(), Size = 50, Spacing = 10 },
        ];
        // The list wakes only now, when its boxes and prototypes are set. The height of 40 given
        // to the prototypes plays no part in the places; Size does.
        owner.Active = true;
        list.SetDataSource(items);
        return list;

        T MakeRow<T>() where T : UI_TestStoryRow
        {
            var row = MakeBox(list.m_RectViewPort.Owner, new(300, 40)).Owner.Add<T>();
            row.m_Title = row.Owner.Add<Label>();
            return row;
        }
    }

    /// <summary>
    /// Indexes without a row in view give nothing that OfType lets through, so only the rows now in
    /// use are listed.
    /// </summary>
    private static string Shown(UI_ScrollViewTemplateMultiple list) => string.Join(' ', Enumerable.Range(0, 5)
        .Select(list.GetSlot).OfType<UI_TestStoryRow>().Select(row => $"{row.m_Title.Text}{row.rectTransform.Place.Y}"));

    [Fact]
    public void Rows_of_each_kind_follow_each_other_and_keep_their_items()
    {
        var list = Make();
        Assert.Equal("A0 b-110", Shown(list));
        // The spacing after the last row is counted too: 390 + 10.
        Assert.Equal(400, list.ContentSize);
        Assert.Equal(new(0, 1), list.CalculateViewRectSlot());

        list.m_RectContent.Place = new(0, 100);
        Step();
        // The first chapter ends at exactly 100, and a row that only touches the edge of the view
        // still has its place.
        Assert.Equal("A0 b-110 C-170", Shown(list));
        var episode = (UI_TestStoryRow)list.GetSlot(items[1])!;
        var changes = episode.Changes;
        list.m_RectContent.Place = new(0, 115);
        Step();
        // Scrolling from 100 to 115 drops the chapter, but the episode stays in view and must keep
        // both its row and its data, without another OnDataChanged.
        Assert.Same(episode, list.GetSlot(1));
        Assert.Equal(changes, episode.Changes);
        list.m_RectContent.Place = new(0, 170);
        Step();
        Assert.Equal("C-170 d-280", Shown(list));
    }

    [Fact]
    public void Rows_that_a_larger_view_needs_begin_empty()
    {
        var list = Make();
        list.SetDataSource(Enumerable.Range(0, 9).Select(static number => new Episode($"{number}")));
        list.ContentPosition = 50;
        Step();
        // At 50 the view touches the episodes at 0, 60, 120 and 180. Each of these four rows gets
        // a child, as a screen might add one while it is in use.
        foreach (var row in list.Owner.GetAllBelow<UI_TestEpisodeRow>())
            _ = new SceneObject("Reward", row.Owner);

        list.m_RectViewPort.ExtraSize = new(300, 600);
        Step();
        var rows = list.Owner.GetAllBelow<UI_TestEpisodeRow>();
        // The larger view needs all nine rows. The five new ones must come without the added
        // child, so they may not be copied from a row in use.
        Assert.Equal((9, 4), (rows.Length, rows.Count(static row => row.Owner.Children.Count > 0)));
    }

    /// <summary>
    /// The list starts at 60. Item 2 ends at 270, and 270 - 150 is 120; item 1 at the end gives 160
    /// - 150 = 10. Item 4 at the start stops at 390 - 150 = 240, leaving out the last spacing. An
    /// index below zero counts as the first item.
    /// </summary>
    [Theory]
    [InlineData(2, false, false, 120)]
    [InlineData(1, true, false, 110)]
    [InlineData(1, false, true, 10)]
    [InlineData(4, true, false, 240)]
    [InlineData(-1, false, false, 0)]
    public void Any_item_can_be_brought_into_view(int index, bool atStart, bool atEnd, float expected)
    {
        var list = Make();
        list.ContentPosition = 60;
        list.Ensure(index, atStart, atEnd);
        Assert.Equal(expected, list.ContentPosition);
        Assert.NotNull(list.GetSlot(Math.Max(0, index)));
    }

    [Fact]
    public void A_list_without_items_or_rows_is_empty()
    {
        var list = Make();
        var clicks = 0;
        list.SetOnClickSlotDelegate(_ => clicks++);
        list.GetSlot(0)!.OnClickSlot();
        Assert.Equal(1, clicks);

        list.SetDataSource([]);
        // Neither an index past the end nor a scroll to the end may fail on an empty list.
        list.Ensure(3, false, false);
        list.ScrollToMax();
        Step();
        Assert.Equal("", Shown(list));
    }
}
