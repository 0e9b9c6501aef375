public partial class UI_Convert_SelectedListItem : UI_ItemSlotHolder;
