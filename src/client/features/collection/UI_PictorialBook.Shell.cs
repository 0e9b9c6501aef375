public partial class UI_PictorialBook : UIBase;
