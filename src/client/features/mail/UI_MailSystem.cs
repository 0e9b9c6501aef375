using Engine;

/// <summary>The mail box.</summary>
[PlainTemplate(false)]
public partial class UI_MailSystem : UIBase;
