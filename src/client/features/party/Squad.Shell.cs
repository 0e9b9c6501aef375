public partial class Squad;
