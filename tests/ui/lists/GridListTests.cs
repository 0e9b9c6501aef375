/*
 * Checks the grid lists, in which a few cells are used again for however many items there are:
 * which cell shows which item, scrolling by code, selection, clicks and pulls past an end. Many
 * tests build a list through Make, move m_rectContent or call a scroll method, run a frame with
 * Step and compare what the rows recorded. The content shows later rows as its Place.Y grows and
 * later columns as its Place.X falls. TestRow.Filled is static and outlives a list, so a test that
 * counts with it has to reset it first.
 */
using System.Numerics;
using Brask.UI;
using Engine;

namespace Tests.UI;

public class GridListTests : ListTest
{
    public sealed class TestRow : ScrollViewSlot
    {
        public static int Filled { get; set; }

        public object? Data { get; private set; }
        public bool IsSelected { get; private set; }

        public override void UpdateView(object? data, bool isSelected)
        {
            // Counting and recording come before the throw, so a row that fails still counts as
            // filled and still appears as "broken" in Shown.
            Filled++;
            (Data, IsSelected) = (data, isSelected);
            if (data is "broken")
                throw new InvalidOperationException("a fault of a row");
        }
    }

    private static ScrollViewDataSource<object> Items(int count)
    {
        var items = new ScrollViewDataSource<object>();
        // Cast boxes the numbers while the source is being filled, so that showing them later need
        // not box them and disturb the count of allocations.
        items.AddRange(Enumerable.Range(0, count).Cast<object>());
        return items;
    }

    /// <summary>
    /// MakeGrid hands the list over inactive, so the cell mode is set before the list wakes and
    /// gets its items. The Step lets a frame fill the cells. By default a view of 120 touches up to
    /// four rows of 50, and there are cells for four.
    /// </summary>
    private UI_ScrollViewTemplate Make(int count, int columns = 1, bool keepsCells = true, Vector2? view = null, Vector2? cell = null)
    {
        var list = MakeGrid<UI_ScrollViewTemplate, TestRow>(view ?? new(300, 120), cell ?? new(100, 50), columns);
        list.m_CircularUpdateMode = keepsCells;
        list.Owner.Active = true;
        list.SetDataSource(Items(count));
        Step();
        return list;
    }

    /// <summary>What each cell shows, with a dot for an idle one.</summary>
    private static string Shown(UI_ScrollViewTemplate list) =>
        string.Join(' ', list.GetItems<TestRow>().Select(row => row!.Owner.Active ? $"{row.Data}" : "."));

    /// <summary>
    /// Three columns make twelve cells here. Scrolled by 50, row 0 is just out of view; at 49 it is
    /// still in. Without kept cells the first item in view goes to cell 0. With them item n stays
    /// in cell n % 12: at 290 rows 5 to 8 are seen, items 15 to 26, so item 24 stands in cell 0 and
    /// item 15 in cell 3.
    /// </summary>
    [Theory]
    [InlineData(10, 0, false, "0 1 2 3 4 5 6 7 8 . . .")]
    [InlineData(7, 0, false, "0 1 2 3 4 5 6 . . . . .")]
    [InlineData(0, 0, false, ". . . . . . . . . . . .")]
    [InlineData(10, 50, false, "3 4 5 6 7 8 9 . . . . .")]
    [InlineData(10, 50, true, ". . . 3 4 5 6 7 8 9 . .")]
    [InlineData(10, 49, true, "0 1 2 3 4 5 6 7 8 9 . .")]
    [InlineData(30, 290, true, "24 25 26 15 16 17 18 19 20 21 22 23")]
    public void Only_what_is_in_view_has_a_cell(int count, float scrolled, bool keepsCells, string expected)
    {
        var list = Make(count, 3, keepsCells);
        list.m_rectContent.Place = new(0, scrolled);
        Step();
        Assert.Equal(expected, Shown(list));
        // Adding 2 before the division rounds up to whole rows: 10 items take 4 rows and are 200
        // high, 7 take 3, and none give a size of zero both ways.
        Assert.Equal(new(100 * Math.Min(3, count), 50 * ((count + 2) / 3)), list.m_rectContent.Size);
    }

    [Fact]
    public void A_list_may_run_sideways()
    {
        var list = MakeGrid<UI_ScrollViewTemplate, TestRow>(new(250, 100), new(100, 50));
        (list.m_isScrollWidth, list.m_isScrollHeight, list.m_slotLimitHeight) = (true, false, 2);
        list.Owner.Active = true;
        list.SetDataSource(Items(9));
        // Two items to a column put 9 items into 5 columns, 500 wide. The size is right without a
        // Step.
        Assert.Equal(new(500, 100), list.m_rectContent.Size);
        list.MoveLeft(1);
        Assert.Equal(-100, list.m_rectContent.Place.X);
        // Moved by 100, the view of 250 touches columns 1 to 3, which hold items 2 to 7. Order is
        // there because cells need not stand in the order of their items.
        Assert.Equal([2, 3, 4, 5, 6, 7], list.GetItems<TestRow>().Where(row => row!.Owner.Active).Select(row => (int)row!.Data!).Order());
        list.MoveRight(5);
        Assert.Equal(0, list.m_rectContent.Place.X);
        // The index counts columns here, not items. Column 4 ends at 500, and 500 - 250 brings it
        // just into view at the far edge; column 1 then lies before the view, so its start at 100
        // is moved to the near edge.
        list.Ensure(4, false);
        Assert.Equal(-250, list.m_rectContent.Place.X);
        list.Ensure(1, false);
        Assert.Equal(-100, list.m_rectContent.Place.X);
    }

    [Fact]
    public void Ten_thousand_rows_scroll_with_few_cells_and_without_garbage()
    {
        var list = Make(10_000);
        var cells = list.Children.ToArray();
        // The division drops its remainder, so 12 to 14 children pass.
        Assert.Equal(4, cells.Length / 3);

        var place = 0f;
        // One scroll goes ahead uncounted, so that work needed only the first time stays out of
        // the measures below.
        Scroll();
        TestRow.Filled = 0;
        Scroll();
        // Moving by one row brings one new item into view, and only its cell may be filled; the
        // other cells keep what they show.
        Assert.Equal(1, TestRow.Filled);
        Assert.Equal(0, Allocations.Of(() =>
        {
            for (var i = 0; i < 100; i++)
                Scroll();
        }));
        Assert.Equal(cells, list.Children);
        // By now 102 scrolls of 50 have led to 5100, where row 102 is the first in view.
        Assert.Contains($"{(int)place / 50}", Shown(list), StringComparison.Ordinal);

        void Scroll()
        {
            list.m_rectContent.Place = new(0, place += 50);
            Step();
        }
    }

    /// <summary>
    /// Thirty rows of 50 in a view of 100 can scroll by 1400, which is 28 rows. Ensure moves no
    /// further than needed, so row 11 becomes the lower of two and row 10 the upper. MoveTop(500)
    /// stops at the end, and half the way is row 14.
    /// </summary>
    [Theory]
    [InlineData("Ensure", 10)]
    [InlineData("Ensure the last", 28)]
    [InlineData("MoveTop", 2)]
    [InlineData("MoveTop far", 28)]
    [InlineData("Bottom", 28)]
    [InlineData("Middle", 14)]
    [InlineData("Top", 0)]
    public void What_code_brings_into_view_is_there_at_once(string how, int expected)
    {
        var list = Make(30, view: new(100, 100));
        switch (how)
        {
            case "Ensure": list.Ensure(11, false); break;
            case "Ensure the last": list.Ensure(29, bottomTop: true); break;
            case "MoveTop": list.MoveTop(2); break;
            case "MoveTop far": list.MoveTop(500); break;
            case "Middle": list.NormalizedPosition = new(0, 0.5f); break;
            case "Top":
                list.ScrollToBottom();
                list.ScrollToTop();
                break;
            default: list.ScrollToBottom(); break;
        }
        Assert.Equal(expected * 50, list.m_rectContent.Place.Y);
        // No Step has run since the scroll, so the call itself must have filled the cell of the
        // second row in view.
        Assert.Contains(list.GetItems<TestRow>(), row => row!.Owner.Active && row.Data is int index && index == expected + 1);
    }

    /// <summary>
    /// Cells without size, of negative height or larger than the view, and a view without size,
    /// must neither loop for ever nor make a cell for each of the 1000 items.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 300, 120)]
    [InlineData(100, -10, 300, 120)]
    [InlineData(100, 50, 0, 0)]
    [InlineData(500, 500, 300, 120)]
    public void No_measure_hangs_a_list(float width, float height, float viewWidth, float viewHeight)
    {
        var list = Make(1000, view: new(viewWidth, viewHeight), cell: new(width, height));
        list.ScrollToBottom();
        list.Initialize();
        Assert.InRange(list.Children.Count, 0, 10);
    }

    [Fact]
    public void A_list_is_filled_anew_when_its_items_change()
    {
        var list = Make(5);
        var items = Items(0);
        items.AddRange(["new", "broken", "last"]);
        list.SetDataSource(items);
        Step();
        // The row that throws does not stop the fill: "last" comes after it, the fourth cell stays
        // idle, and the fault goes to the log.
        Assert.StartsWith("new broken last .", Shown(list), StringComparison.Ordinal);
        Assert.Contains(Logged, line => line.Contains("a fault of a row", StringComparison.Ordinal));

        items.GetListData()[0] = "newest";
        list.UpdateRect(false);
        Assert.True(list.SetSelectedDataIndex(2));
        // With three items index 3 is one past the end. It is refused, and the selection stays on
        // 2.
        Assert.False(list.SetSelectedDataIndex(3));
        Step();
        Assert.StartsWith("newest", Shown(list), StringComparison.Ordinal);
        Assert.Equal([false, false, true], list.GetItems<TestRow>().Take(3).Select(row => row!.IsSelected));
    }

    [Fact]
    public void Cells_can_be_made_again_and_the_screen_may_fill_them_itself()
    {
        var list = Make(100);
        var filled = new List<(int, int)>();
        list.ClearSlot();
        Step();
        list.CreateSlot();
        // The callback selects an item while the list is still filling. That must not start a
        // second fill inside the first, so exactly three calls are expected.
        list.SetUpdateItemDelegate((cell, data) =>
        {
            filled.Add((cell, data));
            list.SetSelectedDataIndex(1);
        });
        list.UpdateRect(true);
        Assert.Equal([(0, 0), (1, 1), (2, 2)], filled);
        Step();
        // What the Step added is dropped, leaving the first three entries for Skip(3) to pass
        // over.
        filled.RemoveRange(3, filled.Count - 3);

        list.UpdateRect(false);
        list.m_rectContent.Place = new(0, 50);
        Step();
        // Scrolling by a row fills the one cell that comes into view, although UpdateRect(false)
        // was called just before.
        Assert.Equal((3, 3), Assert.Single(filled.Skip(3)));
        Assert.Equal(3, list.GetDataIndexOf(list.GetSlotByIndexUI<TestRow>(3)!));
    }

    [Fact]
    public void A_pull_over_an_end_is_told_once()
    {
        var pull = new PullWatch();
        // The first 1.3 is not told, as nothing was inside before it. -0.2 gives -1 once and -0.3
        // adds nothing; 1.00001 is too little to count; 1.3 gives 1, 1.4 nothing more, and after
        // the return to 1 the pull to 1.2 is told again.
        float[] way = [1.3f, 0.5f, -0.2f, -0.3f, 0.000005f, 0.2f, 1.00001f, 1.3f, 1.4f, 1, 1.2f];
        Assert.Equal([0, 0, -1, 0, 0, 0, 0, 1, 0, 0, 1], way.Select(pull.Follow));

        // Ten rows can scroll by 500 - 120 = 380, so 400 is past the end; a single row does not
        // even fill the view. Both must tell of the pull once, however many of the 60 frames it
        // lasts.
        foreach (var count in new[] { 10, 1 })
        {
            var list = Make(count);
            var pulls = 0;
            list.OnBottomBounce.Add(() => pulls++);
            list.m_rectContent.Place = new(0, 400);
            Step(60);
            Assert.Equal(1, pulls);
        }
    }

    [Fact]
    public void A_screen_without_a_file_shows_its_list_and_hears_of_clicks()
    {
        var screen = Manager.New<UI_TestAllies>();
        screen.Show(10_000);
        Step();
        var row = screen.m_Allies.GetItems<UI_TestAllyRow>()[1]!;
        Assert.Equal("Ally 1", row.m_Name.Text);
        row.Owner.Get<Button>()!.Click();
        Assert.Equal(["1 Ally 1"], screen.Clicked);
    }

    public sealed class TestDeck : XScrollView<string, int>
    {
        private readonly List<XScrollViewSlot> cards = [];

        [Optional] public TestCard? m_Card;

        /// <summary>
        /// MakeGrid puts the prototype below the view port and does not set m_Card, so the first
        /// use looks it up, inactive objects included, and later uses take the one found.
        /// </summary>
        public override XScrollViewSlot Proto => m_Card.Exists() ? m_Card : m_Card = m_rectViewPort.Owner.GetBelow<TestCard>(inactiveToo: true)!;
        public override int Count => cards.Count;

        public override void Add(XScrollViewSlot slot) => cards.Add(slot);

        public override XScrollViewSlot GetAt(int index) => cards[index];

        public override void Clear() => cards.Clear();
    }

    public sealed class TestCard : XScrollView<string, int>.XScrollViewSlot
    {
        public string? Shown { get; private set; }

        public override void UpdateView(string? data) => Shown = $"{data}{m_SharedData}";
    }

    [Fact]
    public void A_typed_list_hands_its_items_and_what_they_share_to_its_rows()
    {
        var deck = MakeGrid<TestDeck, TestCard>(new(300, 450), new(100, 100), 3);
        deck.Owner.Active = true;
        // The cells are made when the list wakes, before it has items: six rows of three for a
        // view of 450.
        Assert.Equal(18, deck.Count);

        var cards = new XScrollViewDataSource<string>();
        cards.AddRange(Enumerable.Range(0, 20).Select(index => $"card {index} of "));
        deck.SharedData = 20;
        deck.SetDataSource(cards);
        deck.UpdateRect(true);
        deck.m_rectContent.Place = new(0, 100);
        Step();
        // Scrolled by one row of 100, item 3 stands in cell 0 and item 5 in cell 2. The 20 at the
        // end comes from SharedData.
        Assert.Equal("card 5 of 20", ((TestCard)deck.GetAt(2)).Shown);

        var clicked = "";
        deck.SetOnClickSlot((index, data) => clicked = $"{index} {data}");
        // Item 17 is in the last row the view touches, so it has a cell. The click hands over the
        // bare item, without the shared data.
        deck.GetSlotByDataIndex(17)!.RaiseClick();
        Assert.Equal("17 card 17 of ", clicked);

        deck.SetDataSource(null);
        deck.UpdateRect(true);
        // Without a source the cells are moved out of sight but stay active.
        Assert.Equal(ScrollGrid.HIDE_POSITION, deck.GetAt(0).rectTransform.Place);
        Assert.True(deck.GetAt(0).Owner.Active);
        deck.ClearSlot();
        Step();
        deck.CreateSlot();
        Assert.Equal(18, deck.Count);
    }
}
