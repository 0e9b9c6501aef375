/*
 * Tests four kinds of tab control. UI_TabControl makes its buttons from a list of infos,
 * UI_TabControl_Basic and UI_TabControl_Dynamic begin with buttons standing in the markup, and
 * UI_Tab has nodes that can be locked and a click that can be cancelled. The tests write what the
 * events tell into a list and compare it as a whole, so an event too many fails as well as a
 * missing one. Listeners are therefore added before the Step or the choice that raises the events.
 */
using System.Numerics;
using Engine;

namespace Tests.UI;

public class TabTests : WidgetTest
{
    /// <summary>
    /// The first and third tab share one page and the second has none, so leaving out the second
    /// keeps two tabs with contents.
    /// </summary>
    private const string Listed = """
        <UI_TabControl>
          <m_tabButtonInfo><Tab TabText="a" TabContents="Page" /><Tab TabText="b" /><Tab TabText="c" TabContents="Page" /></m_tabButtonInfo>
          <Node Name="Page" Active="false" />
        </UI_TabControl>
        """;

    private static UI_TabButton[] Shown(UI_TabControl tabs) => tabs.Owner.GetAllBelow<UI_TabButton>();

    [Fact]
    public void A_listed_tab_can_be_left_out_and_brings_its_data()
    {
        var tabs = Make<UI_TabControl>(Listed);
        var told = new List<(int, object?)>();
        tabs.OnSelectTabDataEvent.Add((index, data) => told.Add((index, data)));
        // The third tab moves up to index 1, so the data added next belongs to it.
        tabs.RemoveTabInfo(1);
        tabs.AddData(1, "third");
        // An index that has its data keeps it: "third" is what the event brings.
        tabs.AddData(1, "too late");
        tabs.Rebuild(false);
        // Rebuilding twice must not leave a second set of buttons.
        tabs.Rebuild(false);
        Step(2);
        Assert.Equal(["a", "c"], tabs.TabButtonList.Select(button => button.m_uiTabText.Text));
        Assert.Equal(2, Shown(tabs).Length);

        // The template, the page and the two.
        Assert.Equal(4, tabs.Owner.Children.Count);

        Assert.True(tabs.OnSelectTab(1));
        // Choosing the tab that is already chosen returns false and tells nobody, so the list
        // below has a single entry for index 1.
        Assert.False(tabs.OnSelectTab(1));
        // Tab 0 was chosen without a call from here, and has null because no data was added for
        // it.
        Assert.Equal([(0, null), (1, "third")], told);
        Assert.Equal([false, true], Shown(tabs).Select(button => button.m_contentsRect.Owner.Active));
    }

    /// <summary>
    /// A step is the size of a button and the space of 4: 150 + 4 to the right, or 44 + 4
    /// downwards.
    /// </summary>
    [Theory]
    [InlineData(TabButtonSetting.Axes.Horizontal, 154, 0)]
    [InlineData(TabButtonSetting.Axes.Vertical, 0, -48)]
    public void The_contents_of_all_tabs_lie_in_one_place(TabButtonSetting.Axes axis, float x, float y)
    {
        // Made inactive, so that space and axis are set before the tabs are laid out.
        var tabs = Make<UI_TabControl>(Listed, active: false);
        (tabs.m_tabButtonSetting.TabSpace, tabs.m_tabButtonSetting.Axis) = (4, axis);
        tabs.Owner.Active = true;
        var (first, second) = (tabs.TabButtonList[0], tabs.TabButtonList[1]);
        Assert.Equal(new Vector3(x, y, 0), second.rectTransform.LocalPosition - first.rectTransform.LocalPosition);
        // The buttons lie apart, so contents that simply moved along with their button would
        // differ here.
        Assert.Equal(first.m_contentsRect.Owner.Position, second.m_contentsRect.Owner.Position);
    }

    [Fact]
    public void Standing_tabs_tell_of_each_choice()
    {
        var tabs = Make<UI_TabControl_Basic>("<UI_TabControl_Basic><UI_TabButton_Basic /><UI_TabButton_Basic /><UI_TabButton_Basic /></UI_TabControl_Basic>");
        var told = new List<string>();
        tabs.OnSelectTabEvent.Add(index => told.Add($"{index}"));
        tabs.OnSelectAlreadySelectedButton.Add(index => told.Add($"again {index}"));
        tabs.TabButtonList[2].SetDisable(true);
        // In this frame the control chooses tab 0 by itself, which is the "0" in the list. The
        // click on the disabled tab adds nothing.
        Step();
        Click(tabs.TabButtonList[1]);
        Click(tabs.TabButtonList[1]);
        Click(tabs.TabButtonList[2]);
        Assert.Equal(["0", "1", "again 1"], told);

        // A choice among the others leaves a disabled one disabled, and enabling it does not choose it.
        Assert.True(tabs.TabButtonList[2].m_uiDisabled!.Active);
        tabs.TabButtonList[2].SetDisable(false);
        Assert.Equal([false, true, false], tabs.TabButtonList.Select(button => button.m_uiSelected.Active));

        tabs.SetTabButtonTagAttention(0, true);
        // The tag for new replaces the one for attention, which is checked as inactive below.
        tabs.SetTabButtonTagNew(0, true);
        // There is no tab 7, and the call has to pass without an exception.
        tabs.SetTabButtonTagNew(7, true);
        Assert.False(tabs.TabButtonList[0].m_uiTagAttention!.Active);
    }

    [Fact]
    public void Tabs_can_become_more_and_fewer()
    {
        var tabs = Make<UI_TabControl_Dynamic>("""<UI_TabControl_Dynamic m_TabLayoutGroup="." m_NeedToResizeWidth="true"><UI_TabButton_Dynamic /><UI_TabButton_Dynamic /></UI_TabControl_Dynamic>""");
        tabs.ResizeTabCount(4, createNewTab: true);
        Assert.Equal([0, 1, 2, 3], tabs.TabButtonList.Select(button => button.TabIndex));
        // Four buttons of 150 with three gaps of 4 make the control 612 wide.
        Assert.Equal(4 * 150 + 3 * 4, tabs.rectTransform.Width);
        // Having fewer tabs only switches buttons off. They stay in the list, and the next call
        // has to switch them on again besides adding a fifth.
        tabs.ResizeTabCount(1, createNewTab: false);
        Assert.Equal([true, false, false, false], tabs.TabButtonList.Select(button => button.Owner.Active));
        tabs.ResizeTabCount(5, createNewTab: true);
        Assert.All(tabs.TabButtonList, button => Assert.True(button.Owner.Active));
    }

    [Fact]
    public void A_strip_can_be_refused_and_its_tabs_locked()
    {
        var strip = Make<UI_Tab>("<UI_Tab><UI_TabNode /><UI_TabNode /><UI_TabNode /></UI_Tab>");
        var told = new List<string>();
        var refuses = true;
        // Reads the variable at each click, so the same listener first refuses and later allows.
        strip.OnTabClick.Add(args => args.Cancel = refuses);
        strip.OnSelectedIndexChanged.Add(index => told.Add($"{index}"));
        strip.TabNodes[2]!.IsLock = true;
        strip.TabNodes[2]!.OnButtonClick_Lock.Add(_ => told.Add("locked"));
        // Setting the first index from code is not told: no "0" is in the list below.
        strip.SelectedIndex = 0;
        Step();

        Click(strip.TabNodes[1]!);
        Assert.Equal(0, strip.SelectedIndex);
        refuses = false;
        Click(strip.TabNodes[1]!);
        // Already chosen, so it tells nothing. The locked tab clicked next calls its own event and
        // leaves the choice alone.
        Click(strip.TabNodes[1]!);
        Click(strip.TabNodes[2]!);
        Assert.Equal(["1", "locked"], told);
        // Unlocking a tab must not choose it.
        strip.TabNodes[2]!.IsLock = false;
        Assert.Equal([false, true, false], strip.TabNodes.Select(node => node!.m_ImageSelected.Owner.Active));

        // A tab that was left looks as if the mouse had never been on it.
        Click(strip.TabNodes[0]!);
        Step(10);
        Assert.Equal(Color.White, strip.TabNodes[1]!.m_ImageDeselected.Tint);
    }
}
