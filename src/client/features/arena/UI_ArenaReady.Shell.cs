public partial class UI_ArenaReady : UIBase;
