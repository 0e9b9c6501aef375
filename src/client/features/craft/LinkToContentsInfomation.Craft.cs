public sealed partial class LinkToContentsInfomation
{
    [ContentsLink(ContentsLinks.CRAFT)] private void Craft(LinkToContentsData? row, int index) => OpenCraft(CraftTabType.Craft, row, index);

    [ContentsLink(ContentsLinks.CRAFTSPIRITSTONE)] private void CraftSpiritStone(LinkToContentsData? row, int index) => OpenCraft(CraftTabType.SoulStone, row, index);

    [ContentsLink(ContentsLinks.ANCIENTCRAFT)] private void AncientCraft(LinkToContentsData? row, int index) => OpenCraft(CraftTabType.Convert, row, index);

    [ContentsLink(ContentsLinks.ATTRIBUTECRAFT)] private void AttributeCraft(LinkToContentsData? row, int index) => OpenCraft(CraftTabType.Attribute, row, index);

    private void OpenCraft(CraftTabType kind, LinkToContentsData? row, int index)
    {
        if (IsContentLocked(E_CONTENT_TYPE.CRAFT))
            return;

        // A positive index wins over the row; otherwise SubLink is used, or 0 without a row, so
        // index 0 with SubLink 12 aims at recipe 12. Set before the page opens, because a new
        // screen reads it while starting.
        UI_Craft.SetInitTab(kind, index > 0 ? index : row?.SubLink.ToInt32() ?? 0);
        // Asked before Open, since afterwards an old screen and a new one look the same.
        var isLoaded = PacketFlow.TryGetScreen<UI_Craft>(out var screen);
        Pages.Open<UIPage_Craft>();

        // A new one does it when it starts.
        if (isLoaded)
            screen!.ChangeCraftTarget();
    }
}
