/*
 * Tests the widgets that open to offer a choice: a popup menu, a combo box, a sort list and a
 * drop-down. They are opened by a click or by a direct call, an entry is chosen, and the test
 * compares what the listeners were told with the state the widget is left in. The menu test also
 * depends on time, since its Waits lie just before and just after the limits set in its markup.
 */
using Engine;

namespace Tests.UI;

public class MenuTests : WidgetTest
{
    [Fact]
    public void A_menu_closes_by_itself_unless_the_pointer_rests_on_it()
    {
        var menu = Make<UI_PopupMenu>("""
            <UI_PopupMenu><m_setting AutoClosingDuration="2" OpenDuration="0.5" UseDeactiveOnClose="true" />
              <Button Text="a" At="center 0 100" /><Button Text="b" At="center 0 200" />
            </UI_PopupMenu>
            """);
        var first = menu.Items[0];
        // The closed menu holds its items at its own place; the 100 from the markup is where the
        // first one goes on opening.
        Assert.Equal(0, first.LocalPosition.Y, 0.1f);
        menu.OnClick_PopupMenu();
        // This click falls into the 0.5 seconds of opening and must not turn the menu back.
        menu.OnClick_PopupMenu();
        Wait(0.6);
        Assert.Equal((UI_PopupMenu.State.Opened, 100), (menu.CurrentState, first.LocalPosition.Y));
        Point(first.Get<Button>()!);
        Wait(3);
        Assert.Equal(UI_PopupMenu.State.Opened, menu.CurrentState);
        // The two seconds begin anew when the pointer leaves: still open after 1.9, closed after
        // 2.1.
        Point(Manager);
        Wait(1.9);
        Assert.Equal(UI_PopupMenu.State.Opened, menu.CurrentState);
        Wait(0.2);
        Assert.Equal(UI_PopupMenu.State.Closed, menu.CurrentState);
        Assert.False(first.Active);
    }

    [Fact]
    public void A_combo_box_has_as_many_entries_as_it_is_told()
    {
        var box = Make<UI_ComboBox>("<UI_ComboBox />");
        var (filled, chosen) = (new List<int>(), -1);
        box.OnUpdateDropdownSlot.Add((index, _) => filled.Add(index));
        box.OnClickDropdownSlot.Add((index, _) => chosen = index);
        box.Resize(5);
        // Only 0 and 1 may be filled afterwards, so the earlier size of 5 must not have filled or
        // left any slots.
        box.Resize(2);
        Click(box);
        Assert.Equal([0, 1], filled);
        var entries = box.Owner.GetAllBelow<UI_ComboBoxSlot>();
        Assert.Equal(2, entries.Length);
        Step();
        Click(entries[1]);
        Assert.Equal(1, chosen);
        // A choice alone does not close the list; a listener has to hide it, or a second click on
        // the box.
        Assert.True(box.m_DropdownRectTransform.Owner.Active);
        Click(box);
        Assert.False(box.m_DropdownRectTransform.Owner.Active);
    }

    [Fact]
    public void Choosing_a_sort_order_again_turns_it_round()
    {
        // Level stands second but carries index 4, and that is the number GetSelectIndex returns
        // once it is chosen.
        var sort = Make<UI_DropDownSort>("""<UI_DropDownSort><DropItem Text="Name" /><DropItem Text="Level" m_Index="4" /></UI_DropDownSort>""");
        var told = new List<string>();
        sort.SetOnClick(item => told.Add($"{item.GetName()} {item.IsUp}"));
        Assert.Equal((2, 0), (sort.GetCount(), sort.GetSelectIndex()));
        for (var i = 0; i < 2; i++)
        {
            // Toggled before each choice, because a choice leaves the whole widget inactive.
            sort.OnClickToggle();
            sort.m_DropItems[1].m_Button.Click();
        }
        Assert.Equal(["Level True", "Level False"], told);
        Assert.Equal((4, "Level", false), (sort.GetSelectIndex(), sort.m_SelectText!.Text, sort.Owner.Active));
    }

    [Fact]
    public void A_drop_down_list_lies_among_the_popups()
    {
        var box = Make<UI_DropdownEx>("""<UI_DropdownEx Options="a, b" />""");
        box.Open();
        Assert.Equal("POPUP", box.Owner.GetBelow<Canvas>()!.Layer);
    }
}
