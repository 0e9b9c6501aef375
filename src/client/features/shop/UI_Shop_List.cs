using Engine;

/// <summary>The goods of one tab of the shop.</summary>
[PlainTemplate(false)]
public partial class UI_Shop_List : UIBase;
