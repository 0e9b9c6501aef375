/*
 * Fills a screen with widgets in many states, so that they can be looked at side by side. OnAwake
 * gives most of them their sample values once, OnSelectPage shows the panel of the chosen page,
 * and EachFrame keeps the cooldowns moving. The fields have to be filled before OnAwake runs, and
 * the arrays must be long enough for the fixed indices used there.
 */
using Engine;

namespace Tests.UI;

/// <summary>Shows the building blocks of screens with sample data, a tab for each kind.</summary>
public sealed class UI_WidgetGallery : UIBase
{
    public UI_TabControl_Basic m_Pages;
    /// <summary>
    /// In the order of the pages: the panel at index i belongs to page i.
    /// </summary>
    public SceneObject[] m_Panels = [];

    public UI_TabControl_Basic m_BasicTabs;
    public UI_Tab m_Strip;
    public UI_TabControl m_ListTabs;

    /// <summary>
    /// OnAwake sets indices 1 to 7, so at least eight are needed; the first keeps the look it comes
    /// with.
    /// </summary>
    public UI_ButtonState[] m_States = [];
    public UI_ButtonStateWithLockText m_Open;
    public UI_ButtonStateWithLockText m_Used;
    public UI_ButtonStateWithLockText m_Locked;
    public UI_CoolTime[] m_Cooling = [];

    public UI_ComboBox m_Combo;
    public UI_DropDownSort m_Sort;
    public UI_DropdownEx m_DropDown;
    public UI_PopupMenu m_Menu;

    public UI_Gauge[] m_Gauges = [];
    public UI_GaugeNested[] m_Nested = [];
    public UI_GaugeSimple m_Simple;
    public UI_SliderWithStepButtons m_Steps;
    public UI_NameValueComponent[] m_Names = [];
    public UI_RemainTime m_Left;
    public UI_ImageListPoint m_Points;

    /// <summary>
    /// Switches the other panels off in the same pass. A page without a panel leaves all of them
    /// hidden.
    /// </summary>
    public void OnSelectPage(int page)
    {
        for (var i = 0; i < m_Panels.Length; i++)
            m_Panels[i].Active = i == page;
    }

    public override void OnAwake()
    {
        m_BasicTabs.TabButtonList[2].SetDisable(true);
        m_BasicTabs.SetTabButtonTagNew(1, true);
        m_BasicTabs.SetTabButtonTagAttention(3, true);

        m_Strip.SelectedIndex = 0;
        m_Strip.TabNodes[1]!.IsLock = true;
        m_Strip.TabNodes[1]!.SetLockText("from level 40");
        m_Strip.TabNodes[2]!.IsNew = m_Strip.TabNodes[3]!.IsAttention = m_Strip.TabNodes[3]!.IsHot = true;

        m_States[1].SetDisableButton();
        m_States[2].SetNewButton();
        m_States[3].SetAttentionButton();
        m_States[4].LockButton();
        m_States[5].SetAttentionButton();
        m_States[6].LockButton();
        m_States[7].setEventState(true);
        m_Open.SetTicketCount(3);
        m_Used.SetTicketCount(0);
        m_Locked.SetLockText("Opens when the bridge is mended");
        m_Locked.SetLock(true);

        // Added before Resize, so that the slots find their names. The array has three names, and
        // a larger size would run past its end.
        m_Combo.OnUpdateDropdownSlot.Add((index, slot) => slot.GetTextComponentAt(0).Write(new[] { "Tarsk", "Hollin", "Both realms" }[index]));
        // The box does not take over the choice or close by itself, so both are done here.
        m_Combo.OnClickDropdownSlot.Add((_, slot) =>
        {
            m_Combo.SetDropdownButtonText(slot.GetTextComponentAt(0)!.Text);
            m_Combo.Hide();
        });
        m_Combo.Resize(3);

        // Goes round through full, half, about 8% and empty, however many gauges there are.
        for (var i = 0; i < m_Gauges.Length; i++)
            m_Gauges[i].Initialize(new[] { 2440, 1220, 200, 0 }[i % 4], 2440);
        (m_Nested[0].MaxValue, m_Nested[0].CurValue) = (1000, 650);
        (m_Nested[1].MaxValue, m_Nested[1].CurValue) = (1000, 90);
        m_Steps.SetValueRange(0, 99);
        m_Steps.Value = 40;
        // The samples differ on purpose: a large number, a fraction, a negative value and a very
        // long name.
        m_Names[0].Set("Attack", 1234, false, false);
        m_Names[1].Set("Critical hits", 0.125f, true, true);
        m_Names[2].Set("Defence", -5, false, true);
        m_Names[3].Set("Resistance against the poison of spiders", 12, false, false);
        m_Left.SetRemainTime(3725);
        // The points must exist before one of them can be toggled by its index.
        m_Points.SetListPoints(5);
        m_Points.TogglePointAlert(1);
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < m_Cooling.Length; i++)
        {
            m_Cooling[i].TotalLength = 12;
            // Runs at a quarter of the clock's speed, with neighbours 4 apart. The cycle of 14 is
            // longer than the length of 12, so each is ready for the last 2. At time 8 the first
            // has 2 behind it and the second 6.
            m_Cooling[i].UpdateElapsedTime((i * 4 + Clock.Time / 4) % 14);
        }
    }
}
