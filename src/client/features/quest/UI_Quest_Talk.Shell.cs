using Engine;

[PlainTemplate(false)]
public partial class UI_Quest_TalkMin : UIBase;

[PlainTemplate(false)]
public partial class UI_Quest_TalkMax : UIBase;
