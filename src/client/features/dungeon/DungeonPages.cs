/// <summary>The dungeons.</summary>
public partial class UIPage_Dungeon : UIPageBase;

/// <summary>The dungeons of the attributes.</summary>
public partial class UIPage_AttributeDungeon : UIPageBase;

/// <summary>The raids of a party.</summary>
public partial class UIPage_DungeonPartyRaid : UIPageBase;

/// <summary>The stages of the genocide dungeon.</summary>
public partial class UIPage_InGameGenocideDungeonStage : UIPageBase;

/// <summary>The stages of the holy war.</summary>
public partial class UIPage_InGameHolyWarStage : UIPageBase;
