/*
 * Gives the raid list and its cards a fixed, empty state: not initialised, no items, no data, and
 * methods that do nothing.
 */
using Engine;

[PlainTemplate(false)]
public partial class UI_DungeonPartyRaid : UIBase
{
    public bool IsInit => false;
    public XAction OnInitFinished { get; } = new();
    public IEnumerable<UI_DungeonPartyRaidItem> ScrollItems => [];

    public void ForceSelectAttributeType(E_ATTRIBUTE_OPTION_TYPE attributeType) { }
}

[PlainTemplate(false)]
public partial class UI_DungeonPartyRaidItem : UIBase
{
    public IndunRuleData? Data => null;

    public void PerformClick() { }
}
