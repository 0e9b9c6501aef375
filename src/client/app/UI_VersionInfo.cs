using Engine;

/// <summary>The version, in a corner of the screen.</summary>
[PlainTemplate(false)]
public partial class UI_VersionInfo : UIBase;
