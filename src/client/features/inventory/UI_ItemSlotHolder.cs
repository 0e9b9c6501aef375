using Engine;

/// <summary>A place for an item on a screen.</summary>
public partial class UI_ItemSlotHolder : BComponent;
