[Engine.PlainTemplate(false)]
public partial class UI_Conflict_Result : UIBase;
