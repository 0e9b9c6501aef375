/*
 * Checks the simpler lists and the helpers for pages and pooled items. MakeList builds a
 * ListControl whose items sleep out of view; the UI_ScrollView test builds a list with an object
 * for each item; PageIndex and ScrollViewPoolingDataSource are checked without any scene. The
 * numbers expected follow from the sizes and counts each test sets.
 */
using Brask.UI;
using Engine;

namespace Tests.UI;

public class SmallListTests : ListTest
{
    private ListControl MakeList(params float[] heights)
    {
        var panel = MakeBox(Manager.Owner, new(200, 100));
        panel.Owner.Add<Mask>();
        var list = MakeBox(panel.Owner, new(200, 1), TopLeft).Owner.Add<ListControl>();
        foreach (var height in heights)
        {
            var item = MakeBox(list.Owner, new(200, height), TopLeft).Owner;
            // The item sleeps while its parts are added, so that ListItem already has its image
            // when it wakes.
            item.Active = false;
            var image = item.Add<Image>();
            image.Color = Color.White;
            item.Add<ListItem>().m_ItemBackImage = image;
            item.Active = true;
            // The item is already below the list and counts itself, so IDs start at 101 and the
            // item at index i has 101 + i.
            item.Get<ListItem>()!.m_ID = 100 + list.Owner.Children.Count;
            list.AddListItem(item);
        }
        list.UpdateListRect();
        Step();
        return list;
    }

    [Fact]
    public void Items_out_of_view_sleep_and_one_can_be_selected()
    {
        var list = MakeList([.. Enumerable.Repeat(40f, 10)]);
        (list.m_UseSelectColor, list.m_SelectColor) = (true, Color.Black);
        Assert.Equal(400, Box.Of(list.Owner).Height);
        // Ten items of 40 are 400 high. The panel of 100 reaches into the third, and one more is
        // kept awake.
        Assert.Equal("1111000000", Active());

        list.SelectAndFocusItem(107);
        Step();
        // ID 107 is index 6, from 240 to 280, and 280 - 100 brings its end to the edge of the
        // panel. Index 4 is then the first in view.
        Assert.Equal(180, Box.Of(list.Owner).Place.Y);
        Assert.Equal("0000111100", Active());
        list.SelectNextItem();
        list.GetListItem(5).Get<ListItem>()!.OnClick();
        list.SelectPrevItem();
        // The next item after 107 is 108, the click selects 106 and the step back 105. Only the
        // item selected last may keep the colour.
        Assert.Equal(105, list.GetSelectItemID());
        Assert.Equal([4], Enumerable.Range(0, 10).Where(index => list.GetListItem(index).Get<Image>()!.Color == Color.Black));

        list.Owner.Active = false;
        // Hiding the list clears the selection and gives the item its own colour back.
        Assert.Equal((-1, Color.White), (list.GetSelectItemID(), list.GetListItem(4).Get<Image>()!.Color));
        // The argument is a number of items, not an index: three of 40 go, and 400 becomes 280.
        list.DelListItem(3);
        list.UpdateListRect();
        Assert.Equal(280, Box.Of(list.Owner).Height);
        list.ClearAllListItem();
        Assert.Equal(0, list.Owner.Children.Count);

        string Active() => string.Concat(Enumerable.Range(0, 10).Select(index => list.GetListItem(index).Active ? 1 : 0));
    }

    /// <summary>
    /// One item of 0.5 is enough to keep both awake. The list is built anew for each index.
    /// </summary>
    [Fact]
    public void Items_without_height_all_stay_awake() =>
        Assert.All(Enumerable.Range(0, 2), index => Assert.True(MakeList(0.5f, 40).GetListItem(index).Active));

    public sealed class TestPlace : Component
    {
        public int Refreshed { get; private set; }

        /// <summary>
        /// It overrides nothing and no test calls it; the test below expects the list to have
        /// reached it twice.
        /// </summary>
        public void OnRefresh() => Refreshed++;
    }

    [Fact]
    public void A_short_list_has_an_object_for_each_item()
    {
        var list = MakeBox(Manager.Owner, new(1)).Owner.Add<UI_ScrollView>();
        list.m_setting = list.Owner.Add<UI_ScrollViewSetting>();
        list.m_scrollViewRectTransform = MakeBox(list.Owner, new(1));
        list.m_scrollListRectTransform = MakeBox(list.m_scrollViewRectTransform.Owner, new(1));
        list.m_grid = list.m_scrollListRectTransform.Owner.Add<Grid>();
        list.m_scrollBar = MakeBox(list.Owner, new(8, 100)).Owner.Add<ScrollBar>();
        list.m_scrollItemSlotPrefab = MakeBox(Manager.Owner, new(1)).Owner.Add<UI_ScrollViewItem>();
        list.m_scrollItemSlotPrefab.m_layoutElement = list.m_scrollItemSlotPrefab.Owner.Add<LayoutSize>();
        var item = MakeBox(Manager.Owner, new(100, 40)).Owner.Add<UIFrame>();
        item.Owner.Add<TestPlace>();
        var setting = list.m_setting;
        (setting.itemProtoPrefab, setting.spacing, setting.countPerRow, setting.itemTotalCount) = (item, new(5), 3, 7);

        list.Init(reset: true);
        var places = list.m_scrollListRectTransform.Owner.Children;
        // The spacing is added on both sides: 100 + 2 * 5 by 40 + 2 * 5.
        Assert.Equal((7, new(110, 50)), (places.Count, list.m_grid.Cell));
        // Seven items at three to a row take three rows, so the content is 3 * 110 by 3 * 50. The
        // outer width adds the 8 of the scroll bar.
        Assert.Equal((new(330, 150), new(338, 75)), (list.m_scrollListRectTransform.Size, list.rectTransform.Size));

        var first = places[0];
        list.Resize(4, reset: false);
        list.Resize(6, reset: false);
        // Shrinking to 4 and growing to 6 deletes nothing: all seven objects remain and the
        // seventh sleeps.
        Assert.Equal((7, false, 2), (places.Count, places[6].Active, first.GetBelow<TestPlace>()!.Refreshed));
        // Zero items to a row gives one row rather than a division by zero.
        Assert.Equal(1, UI_ScrollViewSetting.CalcRowCount(7, 0));
    }

    [Fact]
    public void Pages_stay_within_their_list()
    {
        var page = new PageIndex();
        page.Init(10, 4);
        Assert.True(page.Next() && page.Next() && page.isLastPage);
        // Ten items in pages of four make pages 0 to 2, and the last holds only items 8 and 9.
        Assert.Equal((8, 9), (page.startListIndex, page.endListIndex));
        Assert.False(page.Next());
        Assert.Equal(2, page.Get);

        page.Resize(0);
        Assert.False(page.Next());
        page.Resize(8);
        // Resizing to nothing led back to page 0, and eight items fill exactly two pages, so the
        // highest index is 1.
        Assert.Equal((0, 3, 1), (page.startListIndex, page.endListIndex, page.maxPageIndex));
        Assert.False(page.Prev());
    }

    private sealed record Item(int Number)
    {
        public int Index { get; set; }
    }

    [Fact]
    public void A_pooling_source_uses_its_items_again()
    {
        var made = 0;
        var source = new ScrollViewPoolingDataSource<Item>(6);
        Assert.Equal(6, source.Rebuild(6, Fill));
        source.Clear();
        Assert.Equal(3, source.Append(3, Fill));
        // The slots past the three in use still wait in the pool, but they are not given out as
        // data.
        Assert.Null(source.GetData(4));
        Assert.Equal(5, source.Append(5, Fill));
        // Five more items take the three left from the first six and need two new ones, 6 + 2 = 8.
        // Append returns what it added, not the total of eight.
        Assert.Equal(8, made);
        // Items for which the function returns null are no longer counted, so the source now holds
        // two.
        Assert.Equal(2, source.Update((item, index) => index < 2 ? item : null));
        Assert.Equal((0, 0, 2), (source.Append(0, Fill), source.Append(3, null), source.GetTotalCount()));

        Item Fill(Item? item, int index)
        {
            // The source passes null when it has no item to use again, so made counts only the
            // items really created.
            item ??= new Item(made++);
            item.Index = index;
            return item;
        }
    }
}
