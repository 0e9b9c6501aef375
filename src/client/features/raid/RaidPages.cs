/// <summary>The raids of a party.</summary>
public partial class UIPage_DungeonPartyRaid : UIPageBase;

/// <summary>The stages of the genocide dungeon.</summary>
public partial class UIPage_InGameGenocideDungeonStage : UIPageBase;

/// <summary>The floors of the eternal sanctum.</summary>
public partial class UIPage_EternalSanctum : UIPageBase;
